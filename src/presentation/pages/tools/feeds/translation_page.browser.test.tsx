import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const path = '/ext/translate/translation/webs/index'

test('translations stand one above the other, and what goes wrong takes none of them away', async () => {
  let body: unknown = { by: ' 你好 ' }
  playOnlineService({ [path]: () => ({ body }) })
  const screen = await renderTool('translation')
  const input = screen.getByRole('textbox', { name: '输入文本' })
  const go = screen.getByRole('button', { name: '开始翻译' })
  await go.click()
  await expect.element(screen.getByText('请输入 1 到 3000 个字符')).toBeVisible()
  await input.fill(' hello ')
  await go.click()
  await expect.element(screen.getByText(/^翻译完成 · \d+ ms$/)).toBeVisible()
  await expect.element(screen.getByText('自动检测 → 中文')).toBeVisible()

  await screen.getByRole('button', { name: '互换语言' }).click()
  await expect.element(screen.getByText('自动检测语言不能直接互换')).toBeVisible()
  await screen.getByLabelText('源语言').selectOptions('英语')
  await screen.getByRole('button', { name: '互换语言' }).click()
  body = { by: 42 }
  await go.click()
  await expect.element(screen.getByText('中文 → 英语')).toBeVisible()
  const shown = () =>
    screen
      .getByText(/^(42|你好)$/)
      .elements()
      .map(({ textContent }) => textContent)
  expect(shown()).toEqual(['42', '你好'])

  for (const [reply, said] of [
    [{ by: 'hello' }, '译文和原文相同，请选择另一种目标语言'],
    [{ by: ' ' }, '翻译失败：翻译服务未返回结果'],
    ['<html>', '翻译失败：翻译服务响应异常'],
  ] as const) {
    body = reply
    await go.click()
    await expect.element(screen.getByText(said)).toBeVisible()
  }
  playOnlineService({})
  await go.click()
  await expect.element(screen.getByText('翻译失败：暂时连不上来源，请稍后重试')).toBeVisible()
  expect(shown()).toEqual(['42', '你好'])
})
