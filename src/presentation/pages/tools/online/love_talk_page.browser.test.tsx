import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

test('suggestions stand one above the other; what can’t be asked or read takes none away', async () => {
  let body: unknown = { code: 200, answer: ' 早点休息，我在呢。 ', question: '别的' }
  const asked = playOnlineService({ '/api/v1/tools/love-talk': () => ({ body }) })
  const screen = await renderTool('love-talk')
  const input = screen.getByRole('textbox', { name: '聊天情境' })
  const go = screen.getByRole('button', { name: '生成话术参考' })
  const answers = () =>
    screen
      .getByRole('button', { name: '复制话术' })
      .elements()
      .map((button) => button.parentElement?.textContent)

  for (const text of [' ', '🌹'.repeat(101)]) {
    await input.fill(text)
    await go.click()
    await expect.element(screen.getByText('请输入 1 到 200 个字符的聊天情境')).toBeVisible()
  }
  expect(asked).toEqual([])
  await screen.getByRole('button', { name: '怎样温柔地说晚安' }).click()
  await expect.poll(answers).toEqual(['怎样温柔地说晚安早点休息，我在呢。'])
  await expect.element(input).toHaveTextContent('怎样温柔地说晚安')

  await input.fill(' 她说 a+b 很难 ')
  body = { code: 200, answer: '一起学' }
  await go.click()
  await expect.poll(answers).toEqual(['她说 a+b 很难一起学', '怎样温柔地说晚安早点休息，我在呢。'])
  expect(new URL(asked[1] ?? '', location.href).searchParams.get('q')).toBe('她说 a+b 很难')

  for (const [reply, said] of [
    [{ code: '200', answer: '好' }, '生成失败：恋爱话术服务响应异常'],
    [{ code: 200, answer: '  ' }, '生成失败：恋爱话术服务未返回内容'],
  ] as const) {
    body = reply
    await go.click()
    await expect.element(screen.getByText(said)).toBeVisible()
  }
  expect(answers()).toHaveLength(2)
})
