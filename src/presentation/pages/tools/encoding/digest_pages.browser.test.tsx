/*
 * Checks that a digest stays on the page only while it fits the text and algorithm that made it.
 */
import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('a digest goes with its text and follows the switch', async () => {
  const screen = await renderTool('sha-digest')
  const digest = screen.getByRole('status').last()
  const run = screen.getByRole('button', { name: '生成 SHA 摘要' })
  await run.click()
  await expect.element(screen.getByText('请输入需要计算摘要的文本')).toBeVisible()
  await screen.getByLabelText('输入内容').fill('abc')
  await run.click()
  // The well-known SHA-256 of 'abc': 8 + 48 + 8 hex digits make 64.
  await expect.element(digest).toHaveTextContent(/^ba7816bf.{48}f20015ad$/)
  await screen.getByLabelText('大写摘要').click()
  // The case switch rewrites the digest in place, without another run.
  await expect.element(digest).toHaveTextContent(/^BA7816BF.{48}F20015AD$/)
  await screen.getByText('SHA-1', { exact: true }).click()
  // Another algorithm, unlike the case, makes the old digest invalid.
  await expect.element(digest).toHaveTextContent('摘要结果会显示在这里')
  await run.click()
  await expect.element(digest).toHaveTextContent('A9993E364706816ABA3E25717850C26C9CD0D89D')
  await screen.getByLabelText('输入内容').fill('abcd')
  await expect.element(digest).toHaveTextContent('摘要结果会显示在这里')
})
