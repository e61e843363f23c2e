import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test.each([
  { id: 'query-string-parser', text: 'a=1&a=2', action: '解析参数', result: 'a（2 个值）： · 1 · 2' },
  { id: 'json-to-yaml', text: '{"a":[1]}', action: '开始转换', result: 'a: - 1' },
  { id: 'yaml-to-json', text: 'a: 1', choose: ['格式化 JSON'], action: '开始转换', result: '{"a":1}' },
  { id: 'html-entity-codec', text: '&lt;', choose: ['解码'], action: '开始解码', result: '<' },
  { id: 'string-escape-tool', text: 'a\\tb"', choose: ['反转义'], action: '开始解码', result: 'a b"' },
  { id: 'chmod-calculator', select: { 所有者: '0' }, action: '生成权限', result: '055 ---r-xr-x chmod 055 <文件路径>' },
  {
    id: 'semver-comparator',
    fill: { '版本 A': ' 1.2.0', '版本 B': '1.10.0' },
    action: '比较版本',
    result: '1.2.0 < 1.10.0',
  },
  {
    id: 'number-sequence-generator',
    fill: { 起始值: '０', 结束值: '0.3', 步长: '0.1' },
    choose: ['逗号'],
    action: '生成序列',
    result: '0, 0.1, 0.2, 0.3',
  },
])('$id', async ({ id, text, fill = {}, select = {}, choose = [], action, result }) => {
  const screen = await renderTool(id)
  for (const label of choose) await screen.getByText(label, { exact: true }).click()
  for (const [label, value] of Object.entries(fill)) await screen.getByLabelText(label).fill(value)
  for (const [label, value] of Object.entries(select)) await screen.getByLabelText(label).selectOptions(value)
  if (text) await screen.getByRole('textbox').fill(text)
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByText('处理完成')).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent(result)
})

test('a token is explained on the page and saved as JSON; a wrong one takes the result away', async () => {
  const screen = await renderTool('jwt-decoder')
  const run = screen.getByRole('button', { name: '解析 JWT' })
  await screen.getByLabelText('JWT Token').fill(' ')
  await expect.element(run).toBeDisabled()
  await screen.getByLabelText('JWT Token').fill('e30.e30.')
  await run.click()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent('签名算法：未知')
  await screen.getByRole('button', { name: '导出 JSON' }).click()
  await expect.element(screen.getByText(/（jwt-decoder.json）$/)).toBeVisible()
  await screen.getByLabelText('JWT Token').fill('e30.e30')
  await run.click()
  await expect.element(screen.getByText('JWT 必须包含三个点分段')).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent('执行后可在这里检查并复制结果')
})

test('a number field says that it needs a number', async () => {
  const screen = await renderTool('number-sequence-generator')
  await screen.getByLabelText('起始值').fill('abc')
  await screen.getByRole('button', { name: '生成序列' }).click()
  await expect.element(screen.getByText('起始值不是有效的数字')).toBeVisible()
  await expect.element(screen.getByLabelText('起始值')).toHaveFocus()
})
