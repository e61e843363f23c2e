import { expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('JSON is formatted, exported, and refused with the place of its fault', async () => {
  const screen = await renderTool('json-formatter')
  const input = screen.getByLabelText('JSON 输入')
  const result = screen.getByRole('status').last()
  await input.fill('{"b":1.0,"10":[18446744073709551615]}')
  await screen.getByRole('button', { name: '格式化并校验' }).click()
  await expect.element(screen.getByText('JSON 校验通过')).toBeVisible()
  await expect.element(result).toHaveTextContent('{ "b": 1.0, "10": [ 18446744073709551615 ] }')
  await screen.getByRole('button', { name: '导出 JSON' }).click()
  await expect.element(screen.getByText(/^已导出到 .*（json-formatter.json）$/)).toBeVisible()

  await input.fill(' {"b" 1}')
  await screen.getByText('压缩', { exact: true }).click()
  await screen.getByRole('button', { name: '压缩 JSON' }).click()
  await expect.element(screen.getByText('JSON 格式无效，位置：6')).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '压缩结果' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '导出 JSON' })).not.toBeInTheDocument()
})

test('JSON with too many levels is refused in the worker too', async () => {
  const screen = await renderTool('json-formatter')
  await screen.getByLabelText('JSON 输入').fill('[{"a":'.repeat(100_000))
  await screen.getByRole('button', { name: '格式化并校验' }).click()
  await expect.element(screen.getByText('JSON 嵌套层级过深')).toBeVisible()
})

test('two JSON texts change places and are merged', async () => {
  const screen = await renderTool('json-merger')
  await screen.getByLabelText('JSON A').fill('{"a":1,"b":1}')
  await screen.getByLabelText('JSON B', { exact: true }).fill('{"b":2}')
  await screen.getByRole('button', { name: '交换数据' }).click()
  await screen.getByRole('button', { name: '合并 JSON' }).click()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent('{ "b": 1, "a": 1 }')
})

test.each([
  { id: 'json-extractor', field: 'JSON 数据', text: '{"data":[{"name":"张三"}]}', action: '提取字段', result: '张三' },
  { id: 'table-to-csv', field: '表格内容', text: 'a,b\t1\n\n', action: '开始转换', result: '"a,b",1' },
  { id: 'csv-to-json', field: 'CSV 内容', text: 'a\n1', action: '开始转换', result: '[ { "a": "1" } ]' },
  { id: 'json-to-csv', field: 'JSON 数组', text: '[[1],[]]', action: '开始转换', result: '1' },
])('$id works', async ({ id, field, text, action, result }) => {
  const screen = await renderTool(id)
  await screen.getByLabelText(field).fill(text)
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByText(/^字段提取成功$|^转换完成，共 [15] 行$/)).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent(result)
})

test('cookies are shown in a table and as JSON', async () => {
  const screen = await renderTool('cookie-to-json')
  const run = screen.getByRole('button', { name: '转换为 JSON' })
  await screen.getByLabelText('Cookie 请求头').fill(Array.from({ length: 9 }, (_, at) => `n=${at || ''}`).join('; '))
  await screen.getByText('收集为数组').click()
  await run.click()
  await expect.element(screen.getByText('已解析 9 个 Cookie 键值')).toBeVisible()
  await expect.element(screen.getByText('显示前 8 项，共 9 项')).toBeVisible()
  await expect.element(screen.getByRole('row').first()).toHaveTextContent('n（空值）')
  await expect.element(screen.getByRole('status').last()).toHaveTextContent(/^{ "n": \[ "", "1",.* "8" \] }$/)
  await screen.getByLabelText('Cookie 请求头').fill('n')
  await run.click()
  await expect.element(screen.getByText('第 1 项缺少“名称=值”结构')).toBeVisible()
  await expect.element(screen.getByText('键值预览')).not.toBeInTheDocument()
})

test('an expression shows its matches with their groups, and a wrong one clears them', async () => {
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('regex-tester')
  const pattern = screen.getByRole('textbox', { name: '正则表达式' })
  const run = screen.getByRole('button', { name: '运行正则测试' })
  const copy = screen.getByRole('button', { name: '复制匹配项' })
  await pattern.fill('(a)|(b)')
  await screen.getByLabelText('测试文本').fill('xb a')
  await run.click()
  await expect.element(screen.getByText('找到 2 处匹配')).toBeVisible()
  await expect
    .element(screen.getByRole('listitem').first())
    .toHaveTextContent('匹配 11–2b捕获组 1：(未匹配)捕获组 2：b')
  await copy.click()
  await expect.element(screen.getByText('全部匹配项已复制')).toBeVisible()
  expect(written).toHaveBeenCalledWith('b\na')
  await pattern.fill('[')
  await run.click()
  await expect.element(screen.getByText('正则表达式格式无效')).toBeVisible()
  await expect.element(copy).toBeDisabled()
})

test('addresses are found by their kinds', async () => {
  const screen = await renderTool('ip-extractor')
  const run = screen.getByRole('button', { name: '提取并校验 IP' })
  await screen.getByLabelText('来源文本').fill('10.0.0.1 ::1 10.0.0.1')
  await run.click()
  await expect.element(screen.getByText('2 个 · IPv4 1 · IPv6 1')).toBeVisible()
  await screen.getByLabelText('IPv4 地址').click()
  await screen.getByLabelText('IPv6 地址').click()
  await expect.element(run).toBeDisabled()
})

test('the ASCII table and the collected expressions are searched and copied', async () => {
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const table = await renderTool('ascii-table')
  await table.getByRole('searchbox').fill('0x41')
  await table.getByTitle('复制 A').click()
  await expect.element(table.getByText('A 的 ASCII 信息已复制')).toBeVisible()
  expect(written).toHaveBeenLastCalledWith('65\t41\tA\t大写字母 A')
  await table.unmount()

  const collection = await renderTool('regex-collection')
  await collection.getByRole('searchbox').fill('邮政')
  await collection.getByRole('button', { name: '复制中国邮政编码' }).click()
  await expect.element(collection.getByText('中国邮政编码表达式已复制')).toBeVisible()
  expect(written).toHaveBeenLastCalledWith('^\\d{6}$')
  await collection.getByText('日期', { exact: true }).first().click()
  await expect.element(collection.getByText('没有匹配的表达式')).toBeVisible()
})
