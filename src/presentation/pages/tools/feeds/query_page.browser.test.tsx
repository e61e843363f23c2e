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

  await phone.fill(' +86 139-1234 5678 ')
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

test('other blood types wait for the button, and an old answer never stands beside them', async () => {
  const asked = playOnlineService({
    '/ext/free/api/bloodtype/': () => ({ body: { code: 200, data: { possible: 'A、O', impossible: 'B、AB' } } }),
  })
  const screen = await renderTool('blood-type-inheritance')
  expect(asked).toEqual([])
  await screen.getByRole('button', { name: '查询遗传规律' }).click()
  await expect.element(screen.getByText('A、O')).toBeVisible()
  await screen.getByRole('radiogroup', { name: '母亲血型' }).getByText('AB 型').click()
  await expect.element(screen.getByText('尚无结果')).toBeVisible()
  expect(asked).toEqual(['/ext/free/api/bloodtype/?father=A&mother=O'])
})

test('another lottery is asked for at once, and a late answer for the one before changes nothing', async () => {
  const late = Promise.withResolvers<{ body: unknown }>()
  const draws = (issue: string, numbers: string) => ({ body: { code: 200, data: [{ issue, drawnumber: numbers }] } })
  playOnlineService({
    '/api/v1/vantor/lottery': ({ searchParams }) =>
      searchParams.get('type') === 'ssq' ? late.promise : draws('88', '01 02 03 04 05 06 07'),
  })
  const screen = await renderTool('lottery-results')
  await screen.getByText('大乐透').click()
  await expect.element(screen.getByRole('heading', { name: '第 88 期 最新' })).toBeVisible()
  late.resolve(draws('99', '01 02 03 04 05 06 07'))
  await expect.element(screen.getByRole('heading', { name: /^第/ })).toHaveTextContent('第 88 期')
})

test('an example is asked for by a tap, and nothing found is said', async () => {
  const asked = playOnlineService({ '/api/v1/vantor/idiom': () => ({ body: { code: 200 } }) })
  const screen = await renderTool('idiom-dictionary')
  await screen.getByRole('button', { name: '画龙点睛' }).click()
  await expect.element(screen.getByText('服务返回成功，但没有找到匹配数据')).toBeVisible()
  await expect.element(screen.getByLabelText('成语')).toHaveValue('画龙点睛')
  expect(asked).toEqual([`/api/v1/vantor/idiom?word=${encodeURIComponent('画龙点睛')}`])
  await screen.getByRole('button', { name: '清空结果' }).click()
  await expect.element(screen.getByText('服务返回成功，但没有找到匹配数据')).not.toBeInTheDocument()
  await expect.element(screen.getByText('尚无结果')).toBeVisible()
})

test('an IP address may be typed with the signs of a Chinese keyboard', async () => {
  const asked = playOnlineService({ '/ext/ip/8.8.8.8': () => ({ body: { success: true, ip: '8.8.8.8' } }) })
  const screen = await renderTool('global-ip-lookup')
  await screen.getByLabelText('IPv4 地址').fill('８。8。8.8')
  await userEvent.keyboard('{Enter}')
  await expect.element(screen.getByText('查询地址')).toBeVisible()
  expect(asked).toEqual(['/ext/ip/8.8.8.8'])
})
