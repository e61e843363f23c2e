/**
 * Renders the drawn pictures to the files that the app loads: `npm run pictures`, or
 * `npm run pictures -- avatar coin` for those whose names contain one of the words.
 * Needs Chromium. The files are committed, so only who draws runs this.
 */

import { mkdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { chromium } from 'playwright'
import sharp from 'sharp'
import { findChromium } from './find_chromium'
import { pictures } from './pictures/all'
import { svgOf } from './pictures/clay'

const words = process.argv.slice(2)
const chosen = Object.entries(pictures).filter(
  ([name]) => words.length === 0 || words.some((word) => name.includes(word)),
)

const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()

for (const [name, picture] of chosen) {
  const height = Math.round((picture.pixels * picture.height) / picture.width)
  const encoded = await page.evaluate(
    async ([svg, width, height]) => {
      const image = new Image()
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
      await image.decode()
      const canvas = document.createElement('canvas')
      canvas.width = width
      canvas.height = height
      canvas.getContext('2d')?.drawImage(image, 0, 0, width, height)
      return canvas.toDataURL()
    },
    [svgOf(picture), picture.pixels, height] as const,
  )
  const bytes = Buffer.from(encoded.slice(encoded.indexOf(',') + 1), 'base64')
  const file = join('public', name)
  mkdirSync(dirname(file), { recursive: true })
  const image = sharp(bytes)
  // Systems that install the app want PNG for its icons.
  await (name.endsWith('.png')
    ? image.png({ palette: true })
    : image.avif({ quality: 50, chromaSubsampling: '4:2:0' })
  ).toFile(file)
}

await browser.close()
