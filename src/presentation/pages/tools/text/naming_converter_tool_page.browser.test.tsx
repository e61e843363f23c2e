import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('a name is converted to the chosen style; another style or name drops the result', async () => {
  const screen = await renderTool('naming-converter')
  const name = screen.getByRole('textbox', { name: '源名称' })
  const run = screen.getByRole('button', { name: '转换命名格式' })
  await name.fill('get_user-id')
  await run.click()
  await expect.element(screen.getByText('getUserId')).toBeVisible()

  await screen.getByLabelText('常量 CONSTANT_CASE').click()
  await expect.element(screen.getByText('结果会显示在这里')).toBeVisible()
  await run.click()
  await expect.element(screen.getByText('GET_USER_ID')).toBeVisible()

  await name.fill('你好')
  await run.click()
  await expect.element(screen.getByText('请输入可转换的英文名称')).toBeVisible()
  await expect.element(screen.getByText('结果会显示在这里')).toBeVisible()
})
