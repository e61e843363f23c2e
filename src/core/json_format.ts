import { parseJson, wordText, writeJson } from './json'
import { readJson } from './json_reader'
import { JsonWriter } from './json_writer'
import { CopiedText } from './text_builder'

/**
 * What `writeJson(parseJson(text), indent)` gives, in half its time: it copies what needs no change, and never holds the
 * document's values.
 */
export function formatJson(text: string, indent = 0): CopiedText | string {
  const output = new CopiedText()
  const writer = new JsonWriter(indent, output)
  /** The names of each open object; a list has none. */
  const names: (Set<string> | undefined)[] = []
  let hasRepeatedName = false

  readJson(text, {
    begin(isList) {
      writer.begin(isList)
      names.push(isList ? undefined : new Set())
    },
    end() {
      writer.end()
      names.pop()
    },
    key(from, to, isPlain) {
      const token = text.slice(from, to)
      const name = isPlain ? token : rewritten(token)
      const earlier = names[names.length - 1]
      if (earlier?.has(name)) hasRepeatedName = true
      earlier?.add(name)
      writer.key(name)
    },
    string(from, to, isPlain) {
      if (isPlain) writer.scalar(text, from, to)
      else writer.scalar(rewritten(text.slice(from, to)))
    },
    word: (from, to) => writer.scalar(wordText(text.slice(from, to))),
  })
  return hasRepeatedName ? writeJson(parseJson(text), indent) : output
}

/** With those escapes alone that are needed. */
function rewritten(token: string): string {
  return JSON.stringify(JSON.parse(token))
}
