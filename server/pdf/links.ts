import { PDFArray, PDFDict, type PDFDocument, PDFHexString, PDFName, type PDFObject, PDFString } from '@cantoo/pdf-lib'
import { bookmarksBelow } from './bookmarks'
import { entry } from './entry'

/** Links and bookmarks may name their targets, in a list that isn't part of any page. Here each gets the target itself. */
export function resolveLinks(document: PDFDocument): void {
  const targets = namedTargets(document)
  for (const page of document.getPages()) {
    const annotations = page.node.Annots()
    for (let at = 0; at < (annotations?.size() ?? 0); at++) {
      const annotation = annotations?.lookup(at)
      if (annotation instanceof PDFDict) resolveLink(annotation, targets)
    }
  }
  const seen = new Set<PDFDict>()
  const resolveBelow = (above: unknown) => {
    for (const bookmark of bookmarksBelow(above, seen)) {
      resolveLink(bookmark, targets)
      resolveBelow(bookmark)
    }
  }
  resolveBelow(entry(document.catalog, 'Outlines'))
}

function resolveLink(link: PDFDict, targets: ReadonlyMap<string, PDFArray>): void {
  resolve(link, 'Dest', targets)
  const action = entry(link, 'A')
  if (action instanceof PDFDict) resolve(action, 'D', targets)
}

function resolve(link: PDFDict, key: string, targets: ReadonlyMap<string, PDFArray>): void {
  const target = targets.get(nameOf(link.lookup(PDFName.of(key))) ?? '')
  if (target) link.set(PDFName.of(key), target)
}

function namedTargets({ catalog }: PDFDocument): ReadonlyMap<string, PDFArray> {
  const targets = new Map<string, PDFArray>()
  const add = (name: PDFObject | undefined, value: PDFObject | undefined) => {
    const place = value instanceof PDFDict ? value.lookup(PDFName.of('D')) : value
    if (place instanceof PDFArray) targets.set(nameOf(name) ?? '', place)
  }
  const addTree = (node: PDFObject | undefined, depth = 0) => {
    if (!(node instanceof PDFDict) || depth > 20) return
    const names = node.lookup(PDFName.of('Names'))
    const kids = node.lookup(PDFName.of('Kids'))
    if (names instanceof PDFArray)
      for (let at = 0; at < names.size(); at += 2) add(names.lookup(at), names.lookup(at + 1))
    if (kids instanceof PDFArray) for (let at = 0; at < kids.size(); at++) addTree(kids.lookup(at), depth + 1)
  }
  const list = catalog.lookup(PDFName.of('Dests'))
  if (list instanceof PDFDict) for (const name of list.keys()) add(name, list.lookup(name))
  const trees = catalog.lookup(PDFName.of('Names'))
  if (trees instanceof PDFDict) addTree(trees.lookup(PDFName.of('Dests')))
  return targets
}

function nameOf(name: PDFObject | undefined): string | undefined {
  const isName = name instanceof PDFName || name instanceof PDFString || name instanceof PDFHexString
  return isName ? name.decodeText() : undefined
}
