import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test.each([
  { id: 'line-cleaner', field: '原始文本', action: '清理文本', notice: '清理完成，行数 3 → 2', result: '1 x' },
  { id: 'text-to-list', field: '逐行项目', action: '转换为列表', notice: '列表转换完成', result: '- 1 x' },
  { id: 'number-extractor', field: '来源文本', action: '提取数字', notice: '共提取 2 个数字', result: '2 个' },
])('$id answers its action', async ({ id, field, action, notice, result }) => {
  const screen = await renderTool(id)
  await screen.getByLabelText(field).fill(' 1 x\n\n2')
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByText(notice)).toBeVisible()
  await expect.element(screen.getByText(result).last()).toBeVisible()
})

test('lines are decorated only when there is something to add', async () => {
  const screen = await renderTool('line-decorator')
  const run = screen.getByRole('button', { name: '应用到每一行' })
  await screen.getByLabelText('输入行').fill('a')
  await run.click()
  await expect.element(screen.getByText('请输入前缀、后缀或开启行号')).toBeVisible()
  await screen.getByLabelText('行前缀').fill(' ')
  await run.click()
  await expect.element(screen.getByText('已处理 1 行')).toBeVisible()
})

test('another list style drops the list', async () => {
  const screen = await renderTool('text-to-list')
  await screen.getByLabelText('逐行项目').fill('a')
  await screen.getByRole('button', { name: '转换为列表' }).click()
  await expect.element(screen.getByText('- a')).toBeVisible()
  await screen.getByText('JSON').click()
  await expect.element(screen.getByText('结果会显示在这里')).toBeVisible()
})

test('statistics follow the typing', async () => {
  const screen = await renderTool('text-statistics')
  const copy = screen.getByRole('button', { name: '复制统计结果' })
  await expect.element(copy).toBeDisabled()
  await screen.getByLabelText('输入文本').fill('你好 ab')
  await expect.element(screen.getByText('UTF-8 字节9')).toBeVisible()
  await expect.element(copy).toBeEnabled()
  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByText('UTF-8 字节0')).toBeVisible()
})

test('links are found while typing, until that is turned off', async () => {
  const screen = await renderTool('url-extractor')
  const text = screen.getByLabelText('来源文本')
  await text.fill('www.a.example www.a.example')
  await expect.element(screen.getByText('共提取 1 个网址')).toBeVisible()
  await screen.getByLabelText('自动去除重复网址').click()
  await expect.element(screen.getByText('共提取 2 个网址')).toBeVisible()
  await screen.getByLabelText('输入时自动提取').click()
  await text.fill('没有')
  await expect.element(screen.getByText('2 条')).toBeVisible()
  await screen.getByRole('button', { name: '提取网址' }).click()
  await expect.element(screen.getByText('没有找到网址')).toBeVisible()
})

test('a result becomes the next input, and a pattern without end is stopped', async () => {
  const screen = await renderTool('text-replace')
  const run = screen.getByRole('button', { name: '执行替换' })
  await screen.getByLabelText('原始文本').fill(`${'b'.repeat(40)}!`)
  await screen.getByLabelText('查找').fill('b')
  await screen.getByLabelText('替换为').fill('\\n')
  await run.click()
  await expect.element(screen.getByText('要让 \\n 表示换行，请打开“使用正则表达式”')).toBeVisible()
  await screen.getByLabelText('替换为').fill('a')
  await run.click()
  await expect.element(screen.getByText('替换完成')).toBeVisible()
  await screen.getByRole('button', { name: '结果转为输入' }).click()
  await expect.element(screen.getByText('结果会显示在这里')).toBeVisible()

  await screen.getByLabelText('使用正则表达式').click()
  await screen.getByLabelText('查找').fill('^(a+)+$')
  await run.click()
  await expect.element(screen.getByText(/正则表达式运行超过/)).toBeVisible()
  await expect.element(screen.getByLabelText('原始文本')).toHaveTextContent(`${'a'.repeat(40)}!`)
})
