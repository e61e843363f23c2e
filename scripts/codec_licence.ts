import { appendFileSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const licence = new URL('../node_modules/@jsquash/webp/codec/LICENSE.codec.md', import.meta.url)

/** The WebP encoder holds code of others, whose licence lies deeper in the package than the list of licences looks. */
export const codecLicence: Plugin = {
  name: 'codec-licence',
  apply: 'build',
  writeBundle({ dir = '' }) {
    appendFileSync(join(dir, 'licenses.md'), `\n## The codec in @jsquash/webp\n\n${readFileSync(licence, 'utf8')}`)
  },
}
