import { readdirSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants } from 'node:zlib'
import { root } from './run.js'

// Puts a compressed copy beside every built file that gains from it; the server sends it in the file's place.
const folder = join(root, 'dist')
const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
const waiting = files.filter((name) => /\.(js|mjs|css|svg|json|txt|wasm|ttf)$/.test(name)).values()
const compress = promisify(brotliCompress)

async function compressWaiting() {
  for (const name of waiting) {
    const packed = await compress(await readFile(join(folder, name)), {
      params: { [constants.BROTLI_PARAM_QUALITY]: 9 },
    })
    await writeFile(join(folder, `${name}.br`), packed)
  }
}
await Promise.all([compressWaiting(), compressWaiting(), compressWaiting(), compressWaiting()])
