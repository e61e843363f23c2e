import { type Document, isScalar, parseAllDocuments, type SchemaOptions, visit, type YAMLError } from 'yaml'
import { FormatError } from '@/core/errors'
import type { JsonValue } from '@/core/json'
import { normalizeLineBreaks, placeText } from '@/core/text'
import { yamlFault } from './yaml_faults'
import { documentValue } from './yaml_values'

/** The mark that files may begin with is no indentation. */
export function plainSource(text: string): string {
  return normalizeLineBreaks(text).replace(/^\ufeff/, '')
}

interface ReadDocument {
  readonly document: Document.Parsed
  /** Undefined where nothing stands, or comments alone. */
  readonly value: JsonValue | undefined
}

export function readYaml(text: string, schema: SchemaOptions = { schema: 'core' }): ReadDocument[] {
  const source = plainSource(text)
  const refuse = (fault: string, at: number) => new FormatError(fault + placeText(source, at))
  const documents = parseAllDocuments(source, {
    ...schema,
    intAsBigInt: true,
    resolveKnownTags: false,
    // Comparing each key with all others takes minutes in long files.
    uniqueKeys: false,
    prettyErrors: false,
  })

  return documents.map((document) => {
    const { contents, errors } = document
    if (errors[0]) throw refuse(yamlFault(errors[0].message), placeOf(errors[0], document))
    const words = isScalar(contents) && contents.type === 'PLAIN' ? contents.source : undefined
    if (!contents || words === '') return { document, value: undefined }
    // To YAML it is a text, to whoever wrote it a mapping.
    if (words && /[:：]/.test(words)) throw refuse('键后面缺少英文冒号和空格', contents.range[0])
    return { document, value: documentValue(contents, refuse) }
  })
}

/** A text without end is noticed only at the end of the file, so its beginning is told. */
function placeOf({ message, pos: [at] }: YAMLError, document: Document.Parsed): number {
  let start = at
  if (message.startsWith('Missing closing')) {
    visit(document, (_, node) => {
      if (isScalar(node) && node.range) start = node.range[0]
    })
  }
  return start
}
