import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('a text is transformed, its result taken on, and hidden characters put in', async () => {
  const screen = await renderTool('magic-text')
  const input = screen.getByRole('textbox', { name: '原始文本' })
  const mode = screen.getByLabelText('选择文本操作')
  const run = screen.getByRole('button', { name: '应用文本魔法' })
  const result = screen.getByRole('status').last()
  await expect.element(run).toBeDisabled()

  await input.fill('b\n\n A\nc')
  await mode.selectOptions('按行升序')
  await run.click()
  await expect.element(screen.getByText('处理完成')).toBeVisible()
  await expect.element(result).toHaveTextContent('A b c')

  await mode.selectOptions('零宽字符文案')
  await expect.element(result).toHaveTextContent('A b c')
  await expect.element(screen.getByText('移除空行')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '继续处理此结果' }).click()
  await expect.element(screen.getByText('结果已放回输入区，可以继续处理')).toBeVisible()
  await expect.element(result).toHaveTextContent('完成处理后，结果会显示在这里')

  await screen.getByLabelText('零宽字符类型').selectOptions('零宽连接符 U+200D')
  await screen.getByRole('slider').fill('2')
  await run.click()
  await expect.poll(() => result.element().textContent).toBe('A\n\u200db\n\u200dc')

  await mode.selectOptions('规范空白')
  await input.fill(' \n ')
  await run.click()
  await expect.element(screen.getByText('处理完成，但结果为空')).toBeVisible()
})
