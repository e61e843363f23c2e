/**
 * The reader replaces built-in functions that aren't quite as in the newest browsers. Its own are many times slower, and
 * it calls them for every word: Node's come back as soon as all of its code is there.
 */
const { push } = Array.prototype
const { stringify } = JSON
export const { getDocument, OPS, Util } = await import('pdfjs-dist/legacy/build/pdf.mjs')
// @ts-expect-error: it has no types. Without this line the first document would load it.
await import('pdfjs-dist/legacy/build/pdf.worker.mjs')
Array.prototype.push = push
JSON.stringify = stringify
