import type { Text } from '@codemirror/state'
import { useEffect } from 'react'
import type { Draft, DraftForm } from '@/platform/storage/draft'
import { type TextInput, useTextInput } from './text_input'

/** Browsers store what is smaller than 64 KB also while the page goes away. */
const longestPart = 30_000

/**
 * Parts with a line break between them. An edit replaces the one that it touches; the others stay the same objects, so
 * they needn't be stored again.
 */
export function partsOf(text: Text): readonly Text[] {
  return text.children && text.length > longestPart ? text.children.flatMap(partsOf) : [text]
}

export function textDraft(name: string): DraftForm<string, Text> {
  return { name, until: 'cleared', encode: String }
}

/** A text of the calling page that is there again until it is cleared. */
export function useDraftInput(draft: Draft<string, Text>, initial = ''): TextInput {
  const input = useTextInput(draft.found.length > 0 ? draft.found.join('\n') : initial)
  useEffect(
    () => input.addListener(() => draft.keep(() => (input.length > 0 ? partsOf(input.text) : []))),
    [input, draft],
  )
  return input
}
