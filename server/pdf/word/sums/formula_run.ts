import { BuilderElement, ImageRun, type IParagraphOptions, Paragraph, type XmlComponent } from 'docx'
import type { PlacedPicture } from '../drawings/document_picture'

/** A picture that stands among words. */
export class FormulaRun extends ImageRun {
  constructor({ type, data, width, height }: PlacedPicture) {
    super({ type, data, transformation: { width: (width * 96) / 72, height: (height * 96) / 72 } })
  }
}

/** Words stand beside the middle of formulas, and not at their foot. The library has no name for that. */
class MiddledParagraph extends Paragraph {
  constructor(options: IParagraphOptions) {
    super(options)
    const [properties] = this.root as XmlComponent[]
    const value = { key: 'w:val', value: 'center' }
    properties?.addChildElement(new BuilderElement({ name: 'w:textAlignment', attributes: { value } }))
  }
}

export function paragraphWith(options: IParagraphOptions): Paragraph {
  const hasFormula = options.children?.some((child) => child instanceof FormulaRun)
  return hasFormula ? new MiddledParagraph(options) : new Paragraph(options)
}
