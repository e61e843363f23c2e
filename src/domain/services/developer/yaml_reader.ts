import { Composer, type Document, isScalar, Lexer, Parser, type SchemaOptions, visit, type YAMLError } from 'yaml'
import { FormatError } from '@/core/errors'
import type { JsonValue } from '@/core/json'
import { normalizeLineBreaks, placeText } from '@/core/text'
import { yamlFault } from './yaml_faults'
import { readByPieces } from './yaml_pieces'
import { documentValue } from './yaml_values'

const longText = 100_000

/** The mark that files may begin with is no indentation. The blanks of web pages are, though no YAML reader takes them for it. */
export function plainSource(text: string): string {
  const source = normalizeLineBreaks(text).replace(/^\ufeff/, '')
  if (!/^[\u00a0\u3000]/m.test(source) && source.includes(' ')) return source
  return source
    .replace(/^[ \u00a0\u3000]+/gm, (margin) => margin.replace(/\u3000/g, '  ').replace(/\u00a0/g, ' '))
    .replace(/([:-])\u00a0/g, '$1 ')
}

interface ReadDocument {
  readonly document: Document.Parsed
  /** Undefined where nothing stands, or comments alone. */
  readonly value: JsonValue | undefined
}

/** What the documents stand for, without those where nothing stands. */
export function readYamlValues(text: string): JsonValue[] {
  const read = (source: string) => readYaml(source).flatMap(({ value }) => (value === undefined ? [] : [value]))
  const source = plainSource(text)
  // Directives, ends and what stands beside the line between two documents need the whole text.
  if (source.length < longText || /^(?:%|\.\.\.|---[ \t]+[^\s#])/m.test(source)) return read(source)
  try {
    const documents = source.split(/^---(?:[ \t].*)?$/m)
    return documents.flatMap((document) => {
      if (!/^[ \t]*[^\s#]/m.test(document)) return []
      return [readByPieces(document, (piece) => read(piece)[0] ?? null)]
    })
  } catch {
    // Faults are told with their place in the whole text.
    return read(source)
  }
}

export function readYaml(text: string, schema: SchemaOptions = { schema: 'core' }): ReadDocument[] {
  const source = plainSource(text)
  const refuse = (fault: string, at: number) => new FormatError(fault + placeText(source, at))
  const isWhole = (document: Document.Parsed) => !document.errors.some(isUnclosed)
  let documents = parse(source, schema)
  if (!documents.every(isWhole)) {
    const lenient = parse(source, schema, lenientLexer())
    if (lenient.every(({ errors }) => errors.length === 0)) documents = lenient
  }

  return documents.map((document) => {
    const { contents, errors } = document
    if (errors[0]) throw refuse(yamlFault(errors[0].message), placeOf(errors[0], document))
    const words = isScalar(contents) && contents.type === 'PLAIN' ? contents.source : undefined
    if (!contents || words === '') return { document, value: undefined }
    // To YAML it is a text, to whoever wrote it a mapping.
    if (words && /[:：]/.test(words)) throw refuse('键后面缺少英文冒号和空格', contents.range[0])
    return { document, value: documentValue(contents, source, refuse) }
  })
}

function parse(source: string, schema: SchemaOptions, lexer = new Lexer()): Document.Parsed[] {
  const composer = new Composer({
    ...schema,
    intAsBigInt: true,
    resolveKnownTags: false,
    // Comparing each key with all others takes minutes in long files.
    uniqueKeys: false,
    prettyErrors: false,
  })
  const parser = new Parser()
  const tokens = function* () {
    for (const lexeme of lexer.lex(source)) yield* parser.next(lexeme)
    yield* parser.end()
  }
  return [...composer.compose(tokens())] as Document.Parsed[]
}

interface QuotedTextReader {
  indentNext: number
  parseQuotedScalar(): Generator<string, string>
}

/** Other programs take texts in quotes whose next lines stand no further in than their key. */
function lenientLexer(): Lexer {
  const lexer = new Lexer()
  const reader = lexer as unknown as QuotedTextReader
  const { parseQuotedScalar } = reader
  reader.parseQuotedScalar = function* () {
    const { indentNext } = reader
    reader.indentNext = 0
    const next = yield* parseQuotedScalar.call(reader)
    reader.indentNext = indentNext
    return next
  }
  return lexer
}

function isUnclosed({ message }: YAMLError): boolean {
  return message.startsWith('Missing closing')
}

/** A text without end is noticed only at the end of the file, so its beginning is told. */
function placeOf(error: YAMLError, document: Document.Parsed): number {
  const [at] = error.pos
  let start = at
  if (isUnclosed(error)) {
    visit(document, (_, node) => {
      if (isScalar(node) && node.range && node.range[0] < at) start = node.range[0]
    })
  }
  return start
}
