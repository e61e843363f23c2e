/*
 * Walks through the face code page in one long run against a played service whose answer depends
 * on the `tag` in the query. It covers copying a code, a preset without name or code, a late
 * answer, a malformed one and an empty one. The steps build on each other, since the card from the
 * first answer is used later to see what stays on screen.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { systemBack } from '@/presentation/testing/system_back'

afterEach(() => vi.unstubAllGlobals())

const path = '/api/v1/vantor/peace-face'

test('faces are found by their tag, the newest choice wins, and a code is copied', async () => {
  // The answer for 二次元 is held open until the test resolves it, which lets a later choice overtake
  // it.
  const slow = Promise.withResolvers<{ body: unknown }>()
  // Keyed by tag, with '' for the unfiltered list. The id has twenty digits, more than a
  // JavaScript number holds exactly, so it is sent as a string. An object in place of the list is
  // a format error, while `null` counts as an empty list.
  const answers: Record<string, unknown> = {
    '': {
      data: { data: [{ settingTitle: '小雨', settingId: 12345678901234567890n.toString() }, { settingTitle: null }] },
    },
    古风: { data: { data: { wrong: 1 } } },
    大叔: { data: null },
  }
  const asked = playOnlineService({
    [path]: ({ searchParams }) => {
      const tag = searchParams.get('tag') ?? ''
      return tag === '二次元' ? slow.promise : { body: answers[tag] }
    },
  })
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('peace-face-codes')
  const card = screen.getByRole('button', { name: '小雨' })
  await card.click()
  await expect.element(screen.getByText('捏脸码：12345678901234567890')).toBeVisible()
  await screen.getByRole('button', { name: '复制捏脸码' }).click()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
  expect(write).toHaveBeenCalledWith('12345678901234567890')

  await screen.getByRole('button', { name: '未命名方案' }).click()
  await expect.element(screen.getByRole('dialog', { name: '捏脸方案' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制捏脸码' })).toBeDisabled()
  await systemBack()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()

  await screen.getByText('二次元').click()
  await screen.getByText('古风').click()
  await expect.element(screen.getByText('服务返回的数据格式不正确')).toBeVisible()
  slow.resolve({ body: { data: { data: [{ settingTitle: '迟到' }] } } })
  // The first card outlives both the failed answer for 古风 and the late one for 二次元.
  await expect.element(card).toBeVisible()
  await screen.getByText('大叔').click()
  await expect.element(card).not.toBeInTheDocument()
  await expect.element(screen.getByText('服务返回的数据格式不正确')).not.toBeInTheDocument()
  await expect.element(screen.getByText('迟到')).not.toBeInTheDocument()
  // Tapping the tag that is already chosen asks again, hence 大叔 twice at the end of the list.
  await screen.getByText('大叔').click()
  await expect
    .poll(() => asked.map((address) => decodeURIComponent(address.replace(path, ''))))
    .toEqual(['?page=1&tag=', '?page=1&tag=二次元', '?page=1&tag=古风', '?page=1&tag=大叔', '?page=1&tag=大叔'])
})
