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

test('an example stays selected where the browser puts the cursor into it at the end of the tap', async () => {
  const screen = await render(<ToolLines label="名单" sample="张三" value="张三" onChange={() => {}} />)
  const field = screen.getByLabelText('名单').element() as HTMLTextAreaElement
  field.focus()
  field.setSelectionRange(1, 1)
  field.click()
  await expect.poll(() => [field.selectionStart, field.selectionEnd]).toEqual([0, 2])
})
