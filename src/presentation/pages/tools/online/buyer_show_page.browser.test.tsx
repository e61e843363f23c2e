import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const item = (_id: number | undefined, shop: string) => ({
  _id,
  shop,
  url: `https://pictures.test/${shop}`,
  comment: '好',
})

test('the newest stand first, none twice, and what fails takes none away', async () => {
  let body: object = { errCode: 0, data: [item(1, '甲'), item(2, '乙'), { url: 'http://pictures.test/x' }, 3] }
  const asked = playOnlineService({ '/api/v1/tools/buyer-show': () => ({ body }) })
  const screen = await renderTool('buyer-show')
  const shops = () =>
    screen
      .getByRole('heading', { level: 3 })
      .elements()
      .map((heading) => heading.textContent)
  expect(asked).toEqual([])
  await screen.getByRole('button', { name: '获取买家秀' }).click()
  await expect.element(screen.getByText('已获取 2 条，本次会话共 2 条')).toBeVisible()

  body = { errCode: 0, data: [item(3, '丙'), item(2, '')], errMsg: ' 请看 ', stale: true }
  const more = screen.getByRole('button', { name: '再来一组' })
  await more.click()
  await expect.element(screen.getByText(/^来源接口今日额度已用完/)).toBeVisible()
  expect(shops()).toEqual(['丙', '未知店铺', '甲'])
  await expect.element(screen.getByText('请看')).toBeVisible()

  for (const [reply, reason] of [
    [{ errCode: 0, data: [] }, '买家秀服务没有有效内容'],
    [{ errCode: 5, errMsg: '额度不足' }, '额度不足'],
  ] as const) {
    body = reply
    await more.click()
    await expect.element(screen.getByText(`加载失败：${reason}`)).toBeVisible()
  }
  expect(shops()).toHaveLength(3)
})
