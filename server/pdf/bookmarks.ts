import { type PDFContext, PDFDict, PDFName, PDFNumber, type PDFObjectCopier, type PDFRef } from '@cantoo/pdf-lib'
import { entry } from './entry'

/** An entry names the first one below it, and each of these the next. `seen` ends lists that lead back to themselves. */
export function* bookmarksBelow(above: unknown, seen: Set<PDFDict>): Generator<PDFDict> {
  let next = above instanceof PDFDict ? entry(above, 'First') : undefined
  for (; next instanceof PDFDict && !seen.has(next); next = entry(next, 'Next')) {
    seen.add(next)
    yield next
  }
}

const kept = ['Title', 'Dest', 'A', 'C', 'F', 'Count'].map((name) => PDFName.of(name))

/** The bookmarks below an entry of a document whose pages were copied. */
export function copyBookmarks(
  context: PDFContext,
  copier: PDFObjectCopier,
  above: unknown,
  seen = new Set<PDFDict>(),
): PDFRef[] {
  return Array.from(bookmarksBelow(above, seen), (bookmark) => {
    const copy = context.obj({})
    for (const name of kept) {
      const value = bookmark.get(name)
      if (value) copy.set(name, copier.copy(value))
    }
    const ref = context.register(copy)
    putBelow(context, ref, copyBookmarks(context, copier, bookmark, seen))
    return ref
  })
}

function putBelow(context: PDFContext, above: PDFRef, bookmarks: readonly PDFRef[]): void {
  const link = (from: PDFRef, names: Readonly<Record<string, PDFRef | undefined>>) => {
    for (const [name, to] of Object.entries(names)) if (to) context.lookup(from, PDFDict).set(PDFName.of(name), to)
  }
  link(above, { First: bookmarks[0], Last: bookmarks.at(-1) })
  for (const [at, ref] of bookmarks.entries()) {
    link(ref, { Parent: above, Prev: bookmarks[at - 1], Next: bookmarks[at + 1] })
  }
}

/** The list that a document's catalog names. */
export function listBookmarks(context: PDFContext, bookmarks: readonly PDFRef[]): PDFRef {
  const shownBelow = (ref: PDFRef) => {
    const count = entry(context.lookup(ref, PDFDict), 'Count')
    return count instanceof PDFNumber ? Math.max(0, count.asNumber()) : 0
  }
  const Count = bookmarks.reduce((sum, ref) => sum + 1 + shownBelow(ref), 0)
  const list = context.register(context.obj({ Type: 'Outlines', Count }))
  putBelow(context, list, bookmarks)
  return list
}
