import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { renderTool } from '@/presentation/testing/render_tool'

test.each([
  { id: 'case-converter', choose: ['反转'], action: '应用处理', result: 'B 10 A 9 c' },
  { id: 'text-sorter', choose: ['数字', '移除空行'], action: '开始排序', result: 'a 9 b 10 C' },
  { id: 'text-reverser', choose: ['行顺序'], action: '应用处理', result: 'C a 9 b 10' },
  { id: 'text-prefix-suffix', fill: { 前缀: '<', 后缀: ' >' }, action: '应用处理', result: '<b 10 > <a 9 > <C >' },
  { id: 'blank-line-cleaner', choose: ['保留空行'], action: '应用处理', result: 'b 10 a 9 C' },
  { id: 'slug-generator', choose: ['下划线 _', '转换为小写'], action: '生成 Slug', result: 'b_10 a_9 C' },
  { id: 'text-truncator', action: '应用截取', result: 'b 10 a 9 C' },
])('$id works with its settings', async ({ id, choose = [], fill = {}, action, result }) => {
  const screen = await renderTool(id)
  const run = screen.getByRole('button', { name: action })
  await expect.element(run).toBeDisabled()
  await screen.getByLabelText('原始文本').fill('b 10\na 9\n\nC')
  for (const label of choose) await screen.getByText(label, { exact: true }).click()
  for (const [label, text] of Object.entries(fill)) await screen.getByLabelText(label).fill(text)
  await run.click()
  await expect.element(screen.getByText(/^处理完成，共 \d+ 个字符$/)).toBeVisible()
  await expect.element(screen.getByRole('status').last()).toHaveTextContent(result)
})

test('a seed repeats the placeholder text, a wrong one drops it, and clearing keeps what was chosen', async () => {
  const screen = await renderTool('lorem-generator')
  const run = screen.getByRole('button', { name: '生成文本' })
  const seed = screen.getByLabelText('固定随机种子（可选）')
  const result = screen.getByRole('status').last()

  await run.click()
  await expect.element(result).toHaveTextContent(/^([^.]+\.){20}$/)
  await screen.getByText('3 句/段').click()
  await seed.fill(' 42 ')
  await run.click()
  await expect.element(result).toHaveTextContent(/^([^.]+\.){30}$/)
  const text = result.element().textContent
  await screen.getByRole('button', { name: '导出 TXT' }).click()
  await expect.element(screen.getByText(/^已导出到 .*（lorem-generator.txt）$/)).toBeVisible()

  await seed.fill('abc')
  await run.click()
  await expect.element(screen.getByText('随机种子必须是整数，例如 42')).toBeVisible()
  await expect.element(result).toHaveTextContent('完成操作后可在这里检查、复制或导出结果')
  await seed.fill('0x2A')
  await run.click()
  await expect.element(result).toHaveTextContent(/^([^.]+\.){30}$/)
  expect(result.element().textContent).toBe(text)

  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(seed).toHaveValue('')
  await expect.element(screen.getByRole('button', { name: '导出 TXT' })).not.toBeInTheDocument()
  await expect.element(screen.getByLabelText('3 句/段')).toBeChecked()
})

test('a template is filled while it is written', async () => {
  const screen = await renderTool('text-template-renderer')
  const variables = screen.getByLabelText('变量列表')
  const run = screen.getByRole('button', { name: '渲染模板' })
  const result = screen.getByRole('status').last()

  await screen.getByLabelText('模板内容').fill('你好 {{name}}，{{order}}')
  await expect.element(screen.getByText('模板变量（2 个）')).toBeVisible()
  await variables.fill('name=张三')
  await expect.element(result).toHaveTextContent('你好 张三，{{order}}')
  await screen.getByLabelText('保留未赋值变量').click()
  await expect.element(result).toHaveTextContent(/^你好 张三，$/)
  await run.click()
  await expect.element(screen.getByText('已替换 1/2 个变量，未赋值：order（已替换为空），共 6 个字符')).toBeVisible()

  await variables.fill('张三')
  await expect.element(screen.getByRole('alert')).toHaveTextContent('变量格式无效：张三')
  await expect.element(result).toHaveTextContent('完成操作后可在这里检查、复制或导出结果')
  await variables.fill('')
  await screen.getByLabelText('模板内容').fill('没有变量')
  await run.click()
  await expect.element(screen.getByText(/^模板里没有找到 {{变量名}} 占位符/)).toBeVisible()
  await expect.element(result).toHaveTextContent('没有变量')
})

test('a long template can be filled while its preview still waits for the typing to rest', async () => {
  const screen = await renderTool('text-template-renderer')
  const template = screen.getByLabelText('模板内容')
  await template.fill(`{{name}}${'x'.repeat(300_000)}`)
  await expect.element(screen.getByText('模板变量（1 个）')).toBeVisible()
  await template.click()
  await userEvent.keyboard('y')
  await screen.getByRole('button', { name: '渲染模板' }).click()
  await expect.element(screen.getByText(/^已替换 0\/1 个变量.*，共 300009 个字符$/)).toBeVisible()
})
