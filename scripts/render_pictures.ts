/**
 * Renders the drawn pictures to the files that the app loads: `npm run pictures`, or
 * `npm run pictures -- avatar coin` for those whose names contain one of the words.
 * Needs Chromium and Debian's `pngquant`. The files are committed, so only who draws runs this.
 */

import { execFileSync } from 'node:child_process'
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { chromium } from 'playwright'
import { findChromium } from './find_chromium'
import { pictures } from './pictures/all'
import { favicon } from './pictures/brand'
import { svgOf } from './pictures/clay'

const words = process.argv.slice(2)
const chosen = Object.entries(pictures).filter(
  ([name]) => words.length === 0 || words.some((word) => name.includes(word)),
)

const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()

for (const [name, picture] of chosen) {
  const type = name.endsWith('.webp') ? 'image/webp' : 'image/png'
  const height = Math.round((picture.pixels * picture.height) / picture.width)
  const encoded = await page.evaluate(
    async ([svg, width, height, type]) => {
      const image = new Image()
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
      await image.decode()
      const canvas = document.createElement('canvas')
      canvas.width = width
      canvas.height = height
      canvas.getContext('2d')?.drawImage(image, 0, 0, width, height)
      return canvas.toDataURL(type, 0.82)
    },
    [svgOf(picture), picture.pixels, height, type] as const,
  )
  const bytes = Buffer.from(encoded.slice(encoded.indexOf(',') + 1), 'base64')
  const file = join('public', name)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, type === 'image/png' ? execFileSync('pngquant', ['--speed=1', '-'], { input: bytes }) : bytes)
}

await browser.close()
writeFileSync(join('public', 'favicon.svg'), favicon)
