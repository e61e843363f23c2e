import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'

/**
 * The reader replaces built-in functions that aren't quite as in the newest browsers. Its own are many times slower, and
 * it calls them for every word: Node's come back as soon as all of its code is there.
 */
const { push } = Array.prototype
const { stringify } = JSON
const { getDocument, OPS, Util } = await import('pdfjs-dist/legacy/build/pdf.mjs')
// @ts-expect-error: it has no types. Without this line the first document would load it.
await import('pdfjs-dist/legacy/build/pdf.worker.mjs')
Array.prototype.push = push
JSON.stringify = stringify

export { OPS, Util }

/** Where the tables of characters and fonts lie that PDFs leave out. */
const reader = dirname(createRequire(import.meta.url).resolve('pdfjs-dist/package.json'))

/** Opens a document to read what it shows. */
export function openForReading(pdf: Uint8Array) {
  return getDocument({
    data: pdf,
    cMapUrl: join(reader, 'cmaps/'),
    standardFontDataUrl: join(reader, 'standard_fonts/'),
    wasmUrl: join(reader, 'wasm/'),
    verbosity: 0,
  }).promise
}

/** The pages of a damaged document in a sound one, as far as the reader finds them. */
export async function rebuilt(pdf: Uint8Array): Promise<Uint8Array> {
  const document = await openForReading(pdf)
  return document.extractPages([{ document: null }])
}
