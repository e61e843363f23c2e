import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const path = '/api/v1/vantor/phone-location'

test('a phone number is asked for once it is one, and its place goes when another number is typed', async () => {
  const result = { mobileprovice: '江苏', mobilearea: '常州', mobiletype: '中国移动', areacode: '0519' }
  const asked = playOnlineService({ [path]: () => ({ body: { code: 200, result } }) })
  const screen = await renderTool('phone-location')
  const phone = screen.getByLabelText('手机号码')
  const search = screen.getByRole('button', { name: '查询归属地' })
  await search.click()
  await expect.element(screen.getByText('请输入查询内容')).toBeVisible()
  for (const number of ['1391234567', '139123456789', '23912345678', '139 1234567']) {
    await phone.fill(number)
    await search.click()
    await expect.element(screen.getByText('请输入11位中国大陆手机号')).toBeVisible()
  }
  expect(asked).toEqual([])

  await phone.fill(' 13912345678 ')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByRole('heading', { name: '江苏 · 常州' })).toBeVisible()
  await expect.element(screen.getByText(/^区号\s+0519$/)).toBeVisible()
  expect(asked).toEqual([`${path}?phone=13912345678`])
  await phone.fill('1391234567')
  await expect.element(screen.getByText('结果将在这里展示')).toBeVisible()
})

test.each([
  [{ code: 200, result: { mobiletype: '中国电信' } }, '归属地暂未收录'],
  [{ code: 404, msg: '这个号码不在已知的手机号段内' }, '请求失败：这个号码不在已知的手机号段内'],
])('what is not known is said: %o', async (body, expected) => {
  playOnlineService({ [path]: () => ({ body }) })
  const screen = await renderTool('phone-location')
  await screen.getByLabelText('手机号码').fill('19912345678')
  await screen.getByRole('button', { name: '查询归属地' }).click()
  await expect.element(screen.getByText(expected)).toBeVisible()
})
