import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs'
import { copyFile, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants } from 'node:zlib'
import { root } from './run.js'

// Puts a compressed copy beside every built file that gains from it; the server sends it in the file's place.
const folder = join(root, 'dist')
const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
const waiting = files.filter((name) => /\.(js|mjs|css|svg|json|txt|wasm|ttf|bin)$/.test(name)).values()
const compress = promisify(brotliCompress)

// What an earlier build has packed is taken from there: most files stay the same from one build to the next.
const packedBefore = join(root, 'node_modules', '.packed')
mkdirSync(packedBefore, { recursive: true })
const packedNow = new Set()
/** The best packing takes ten times as long. Smaller files get it: the app starts with them. */
const mostBytesForBest = 300_000

async function compressWaiting() {
  for (const name of waiting) {
    const content = await readFile(join(folder, name))
    const quality = content.length < mostBytesForBest ? 11 : 9
    const copy = `${createHash('sha256').update(content).digest('hex')}.${quality}.br`
    packedNow.add(copy)
    if (!existsSync(join(packedBefore, copy))) {
      const packed = await compress(content, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } })
      await writeFile(join(packedBefore, copy), packed)
    }
    await copyFile(join(packedBefore, copy), join(folder, `${name}.br`))
  }
}
await Promise.all([compressWaiting(), compressWaiting(), compressWaiting(), compressWaiting()])
for (const copy of readdirSync(packedBefore)) if (!packedNow.has(copy)) rmSync(join(packedBefore, copy))
