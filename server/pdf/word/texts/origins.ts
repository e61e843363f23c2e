import { PDFArray, PDFDict, type PDFDocument, PDFName, PDFNumber, type PDFObject, PDFRef } from '@cantoo/pdf-lib'

/** Where a text stood in the document that was printed. Word, LibreOffice and browsers write it for those who can't see. */
export interface Origin {
  /** The least part around it. Browsers have one for each text that was written in one go. */
  readonly piece: object
  /** The paragraph, title or entry that it is a part of. */
  readonly paragraph?: object
}

/** Tells the origin of a marked text by the name of its mark. */
export type OriginReader = (mark: string) => Origin | undefined

/** What holds texts that belong together. Others, such as "Div" and "Sect", hold any number of them. */
const paragraph = /^(P|H\d?|Title|Caption|LI|LBody|TD|TH|TOCI|Note|FENote)$/

/** No document has more parts within each other. */
const deepest = 100

/**
 * Reads what a document says of its texts; most say nothing. The PDF reader tells it too, but a page with a large table
 * takes it seconds.
 */
export function originReader({ catalog }: PDFDocument): OriginReader {
  const root = dictOf(catalog.lookup(PDFName.of('StructTreeRoot')))
  return root ? readerOf(root) : none
}

const none: OriginReader = () => undefined

function readerOf(root: PDFDict): OriginReader {
  const { context } = root
  const roles = dictOf(root.lookup(PDFName.of('RoleMap')))
  const pages = new Map<number, PDFArray>()
  const addTexts = (node: PDFObject | undefined, depth = 0) => {
    const tree = dictOf(node)
    for (const kid of listOf(tree, 'Kids')) if (depth < deepest) addTexts(context.lookup(kid), depth + 1)
    const texts = listOf(tree, 'Nums')
    for (const [at, key] of texts.entries()) {
      const marked = context.lookup(texts[at + 1])
      if (key instanceof PDFNumber && marked instanceof PDFArray) pages.set(key.asNumber(), marked)
    }
  }
  addTexts(root.lookup(PDFName.of('ParentTree')))
  const paragraphOf = (part: PDFDict | undefined, depth = 0): PDFDict | undefined => {
    if (!part || depth > deepest) return undefined
    const role = part.lookup(PDFName.of('S'))
    const usual = role instanceof PDFName ? (roles?.lookup(role) ?? role) : undefined
    if (usual instanceof PDFName && paragraph.test(usual.decodeText())) return part
    return paragraphOf(dictOf(part.lookup(PDFName.of('P'))), depth + 1)
  }
  return (mark) => {
    const [, object, generation, at] = /^p(\d+)R(\d*)_mc(\d+)$/.exec(mark) ?? []
    if (pages.size === 0 || at === undefined) return undefined
    const page = dictOf(context.lookup(PDFRef.of(Number(object), Number(generation))))
    const place = page?.lookup(PDFName.of('StructParents'))
    const texts = place instanceof PDFNumber ? pages.get(place.asNumber()) : undefined
    const piece = texts && Number(at) < texts.size() ? dictOf(texts.lookup(Number(at))) : undefined
    return piece && { piece, paragraph: paragraphOf(piece) }
  }
}

function dictOf(object: PDFObject | undefined): PDFDict | undefined {
  return object instanceof PDFDict ? object : undefined
}

function listOf(dict: PDFDict | undefined, name: string): readonly PDFObject[] {
  const list = dict?.lookup(PDFName.of(name))
  return list instanceof PDFArray ? list.asArray() : []
}
