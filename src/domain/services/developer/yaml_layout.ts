import { type Node, type ScalarTag, type SchemaOptions, visit } from 'yaml'
import { stringTag } from 'yaml/util'
import { plainSource, readYaml } from './yaml_reader'

/** Each level gets two blanks. Comments, anchors, quotes and numbers stay as they were written. */
export function layOutYaml(text: string): string {
  const source = plainSource(text)
  const written = ({ range }: Pick<Node, 'range'>) => (range ? source.slice(range[0], range[1]) : '')

  const asWritten: ScalarTag = {
    ...stringTag,
    stringify: (scalar, context, ...rest) =>
      movedTo(context.indent || '  ', written(scalar)) ?? stringTag.stringify?.(scalar, context, ...rest) ?? '',
  }
  // With texts alone, True and 1.50 are no values that could be written in another way. An empty value is no text.
  const customTags: SchemaOptions['customTags'] = (tags) => [
    ...tags.map((tag) => (tag === stringTag ? asWritten : tag)),
    'null',
  ]

  const documents = readYaml(source, { schema: 'failsafe', customTags }).map(({ document, value }) => {
    visit(document, {
      // Brackets around several lines make way for lines of their own.
      Collection(_, collection) {
        if (written(collection).includes('\n')) collection.flow = false
      },
    })
    const laidOut = document.toString({ lineWidth: 0, flowCollectionPadding: false })
    // An empty document would get another line each time.
    return value === undefined ? laidOut.replace(/\n+$/, '\n') : laidOut
  })
  // A file of comments alone has no document.
  if (documents.length === 0) return text
  const laidOut = documents.join('')
  return source.endsWith('\n') ? laidOut : laidOut.slice(0, -1)
}

/** A value with the margin of its new place; undefined where more than that would have to change. */
function movedTo(margin: string, written: string): string | undefined {
  if (!/^[|>]/.test(written)) return written.replace(/\n[ \t]*(?=\S)/g, `\n${margin}`)
  const [, earlier] = /^.-?\n(?: *\n)*( +)(?=\S)/.exec(written) ?? []
  if (!earlier) return undefined
  // Blanks in an empty line before the text could be more than its new margin.
  const emptyLines = new RegExp(`\\n {1,${earlier.length}}(?=\\n)`, 'g')
  return written
    .replace(/\n[ \n]*$/, '')
    .replace(emptyLines, '\n')
    .replaceAll(`\n${earlier}`, `\n${margin}`)
}
