import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { MessageField } from './message_field'
import { ToolLines } from './tool_lines'

test('fields grow with their lines also where the browser does not size them by their text', async () => {
  const text = Array.from({ length: 7 }, (_, index) => `第 ${index + 1} 位`).join('\n')
  const screen = await render(
    <>
      <ToolLines label="名单" value={text} onChange={() => {}} />
      <MessageField aria-label="留言" minLines={2} maxLines={8} value={text} onChange={() => {}} />
    </>,
  )
  for (const name of ['名单', '留言']) {
    const field = screen.getByLabelText(name).element() as HTMLTextAreaElement
    field.style.setProperty('field-sizing', 'fixed')
    expect(field.scrollHeight).toBeLessThanOrEqual(field.clientHeight)
  }
})
