import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'

/** Where a text stood in the document that was printed. Word, LibreOffice and browsers write it for those who can't see. */
export interface Origin {
  /** The least part around it. Browsers have one for each text that was written in one go. */
  readonly piece: object
  /** The paragraph, title or entry that it is a part of. */
  readonly paragraph?: object
}

type Tree = NonNullable<Awaited<ReturnType<PDFPageProxy['getStructTree']>>>

/** What holds texts that belong together. Others, such as "Div" and "Sect", hold any number of them. */
const paragraph = /^(P|H\d?|Title|Caption|LI|LBody|TD|TH|TOCI|Note|FENote)$/

/** The origins of a page's marked texts by the names of their marks. Most documents have none. */
export async function originsOf(page: PDFPageProxy): Promise<ReadonlyMap<string, Origin>> {
  const origins = new Map<string, Origin>()
  const add = ({ children }: Tree, around?: object) => {
    for (const part of children) {
      if ('id' in part) origins.set(part.id, { piece: children, paragraph: around })
      else if ('children' in part) add(part, paragraph.test(part.role) ? part : around)
    }
  }
  // A damaged tree says nothing, and the page can be read without it.
  const tree = await page.getStructTree().catch(() => undefined)
  if (tree) add(tree)
  return origins
}
