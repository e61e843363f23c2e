import { readFile } from 'node:fs/promises'
import { type LoadOptions, ParseSpeeds, PDFDocument, PDFPageLeaf, PDFPageTree, type SaveOptions } from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import type { StoredFile } from '../upload'
import './libraries/quick_copies'
import './libraries/sound_parser'
import { packsTooMuch, watchUnpacking } from './libraries/unpacked'

/** Opens a PDF that has all its pages and needs no password. Whatever else was uploaded gets a sentence with its name. */
export async function openPdf({ name, path }: StoredFile): Promise<PDFDocument> {
  const bytes = await readFile(path)
  if (!bytes.subarray(0, 1024).includes('%PDF-')) throw new FormatError(`「${name}」不是 PDF 文件，请重新选择`)
  // Of a file that was cut off, the library gives the pages that are left, as if these were all.
  const end = Math.max(bytes.lastIndexOf('startxref'), bytes.lastIndexOf('trailer'))
  if (end < bytes.lastIndexOf('endobj')) throw damaged(name)
  const isTooMuch = watchUnpacking()
  // What the library can't read, the reader often can; what it leaves out would come out empty.
  const ways = [
    () => load(bytes, { throwOnInvalidObject: true }),
    async () => (packsTooMuch(bytes) ? undefined : load(await rebuiltBy(bytes))),
    () => load(bytes),
  ]
  for (const open of ways) {
    try {
      const document = await open()
      if (!isTooMuch() && document?.getPages().length && isWhole(document.catalog.Pages())) return document
    } catch (error) {
      if (/password/i.test(String(error))) throw new FormatError(`「${name}」有密码保护，请先解除密码再处理`)
    }
    if (isTooMuch()) throw tooMuch(name)
  }
  throw damaged(name)
}

/** The library leaves out pages that aren't there, as if the others were all. */
function isWhole(tree: PDFPageTree): boolean {
  const kids = tree.Kids()
  return kids.asArray().every((_, at) => {
    const kid = kids.lookup(at)
    return kid instanceof PDFPageTree ? isWhole(kid) : kid instanceof PDFPageLeaf
  })
}

const emptyIdentity = Buffer.from('\ntrailer\n<</ID[<><>]>>')

function load(bytes: Uint8Array, options?: LoadOptions): Promise<PDFDocument> {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length)
  // The key of a locked file depends on its identity, which counts as empty where a program gave it none.
  const lacksIdentity = file.includes('/Encrypt') && !/\/ID\s*\[/.test(file.toString('latin1'))
  return PDFDocument.load(lacksIdentity ? Buffer.concat([file, emptyIdentity]) : file, {
    // The empty one opens files that are only protected against changes.
    password: '',
    updateMetadata: false,
    parseSpeed: ParseSpeeds.Fastest,
    ...options,
  })
}

async function rebuiltBy(bytes: Uint8Array): Promise<Uint8Array> {
  const { rebuilt } = await import('./libraries/pdf_reader')
  // The reader keeps what it is given.
  return rebuilt(new Uint8Array(bytes))
}

export function tooMuch(name: string): FormatError {
  return new FormatError(`「${name}」解压后的内容过大，无法处理，请换一个文件`)
}

export function damaged(name: string): FormatError {
  return new FormatError(`「${name}」已损坏，读不出页面，请换一个文件`)
}

export function savePdf(document: PDFDocument, options?: SaveOptions): Promise<Uint8Array> {
  // Values in forms stay as they look.
  return document.save({ updateFieldAppearances: false, objectsPerTick: Number.POSITIVE_INFINITY, ...options })
}
