import { FileChild, type IContext, type Paragraph, type Table } from 'docx'

/** A part of a document that is only there while it is written: all parts of a long one at once need gigabytes. */
export class LaterPart extends FileChild {
  constructor(
    private readonly name: 'w:p' | 'w:tbl',
    private readonly build: () => Paragraph | Table,
  ) {
    super(name)
  }

  override prepForXml(context: IContext) {
    const content = () => this.build().prepForXml(context)?.[this.name]
    return Object.defineProperty({}, this.name, { enumerable: true, get: content })
  }
}
