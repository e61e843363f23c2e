import { Text } from '@codemirror/state'
import type { RichTextMark } from '@/domain/services/text/rich_text_tools'
import type { DraftForm } from '@/platform/storage/draft'
import { RichController } from './rich_controller'

type Marks = readonly RichTextMark[]

/** First the marks, then the parts of the text. */
export const richDraft: DraftForm<string | Marks, Text | Marks> = {
  name: 'rich_text',
  until: 'cleared',
  encode: (part) => (part instanceof Text ? part.toString() : part),
}

export function openRichDraft([marks, ...text]: readonly (string | Marks)[]): RichController | undefined {
  return marks && typeof marks !== 'string' ? new RichController(text.join('\n'), marks) : undefined
}
