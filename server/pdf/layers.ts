import { PDFArray, PDFDict, type PDFDocument, PDFName, type PDFObjectCopier, type PDFRef } from '@cantoo/pdf-lib'

/** A document says apart from its pages which of their layers are hidden. Here another one that got the pages says so too. */
export function copyLayers(target: PDFDocument, source: PDFDocument, copier: PDFObjectCopier): void {
  const [before, next] = [layersOf(target), layersOf(source)]
  if (next.all.length === 0) return
  const together = (key: 'all' | 'hidden') => [...before[key], ...next[key].map((ref) => copier.copy(ref))]
  const layers = { OCGs: together('all'), D: { Order: together('all'), OFF: together('hidden') } }
  target.catalog.set(PDFName.of('OCProperties'), target.context.obj(layers))
}

function layersOf({ catalog }: PDFDocument): { all: PDFRef[]; hidden: PDFRef[] } {
  const layers = catalog.lookup(PDFName.of('OCProperties'))
  const usual = layers instanceof PDFDict ? layers.lookup(PDFName.of('D')) : undefined
  const all = listIn(layers, 'OCGs')
  if (!(usual instanceof PDFDict) || usual.lookup(PDFName.of('BaseState')) !== PDFName.of('OFF')) {
    return { all, hidden: listIn(usual, 'OFF') }
  }
  const shown = listIn(usual, 'ON')
  return { all, hidden: all.filter((ref) => !shown.includes(ref)) }
}

function listIn(dict: unknown, name: string): PDFRef[] {
  const list = dict instanceof PDFDict ? dict.lookup(PDFName.of(name)) : undefined
  return list instanceof PDFArray ? (list.asArray() as PDFRef[]) : []
}
