import { isMap, type Node, type Pair, type ParsedNode, type ScalarTag, type SchemaOptions, visit } from 'yaml'
import { stringTag } from 'yaml/util'
import { trimEnd } from '@/core/text'
import { plainSource, readYaml } from './yaml_reader'

/** Each level gets two blanks. Comments, anchors, quotes and numbers stay as they were written. */
export function layOutYaml(text: string): string {
  const source = plainSource(text)
  const written = ({ range }: Pick<Node, 'range'>) => (range ? source.slice(range[0], range[1]) : '')

  const asWritten: ScalarTag = {
    ...stringTag,
    stringify(scalar, context, ...rest) {
      const text = written(scalar)
      // Between brackets a key may go on in the next line, on lines of its own it may not.
      const isCutKey = context.implicitKey && text.includes('\n')
      const moved = isCutKey ? undefined : movedTo(context.indent || '  ', text)
      return moved ?? stringTag.stringify?.(scalar, context, ...rest) ?? ''
    },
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
      Pair(at, pair, path) {
        const map = path.at(-1)
        const next = isMap(map) && map.items[Number(at) + 1]?.key
        keepCommentBelow(pair as ParsedPair, next ? (next as ParsedNode) : undefined, source)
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

type ParsedPair = Pair<ParsedNode, ParsedNode | null>

/**
 * The reader takes a comment below a key without a value for one beside it. One that stands no further in than the key is
 * about the next one.
 */
function keepCommentBelow({ key, value }: ParsedPair, next: ParsedNode | undefined, source: string): void {
  if (!value?.comment) return
  const { comment, range } = value
  const [start, , end] = range
  const mark = source.indexOf('#', start)
  if (!/^[ \t]*\n/.test(source.slice(start, mark))) return
  const columnOf = (at: number) => at - source.lastIndexOf('\n', at - 1)
  const isInside = columnOf(mark) > columnOf(key.range[0])
  const behind = next ? source.slice(start + trimEnd(source.slice(start, end)).length, next.range[0]) : ''
  const hasGap = /^[ \t]*\n[ \t]*\n/.test(behind)
  value.comment = undefined
  if (next) next.spaceBefore = isInside && hasGap
  if (isInside || !next) value.commentBefore = comment
  else next.commentBefore = [comment, ...(hasGap ? [''] : []), next.commentBefore ?? []].flat().join('\n')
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
