import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ports } from '@/core/ports'
import * as Api from '@/data/remote/live_photo_api'
import * as Saver from '@/data/remote/live_photo_saver'
import type { LiveJobSnapshot } from '@/domain/services/personal/live_photo/live_photo_models'
import clip from '@/platform/media/second_with_sound.mp4?url'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { systemBack } from '@/presentation/testing/system_back'

vi.mock('@/data/remote/live_photo_api', { spy: true })
vi.mock('@/data/remote/live_photo_saver', { spy: true })

const result = { liveUrl: '/live.jpg', coverUrl: '' }
const answers = (...snapshots: Partial<LiveJobSnapshot>[]) => {
  const last = snapshots.at(-1)
  const next = () => ({ status: 'running', progress: 0, ...(snapshots.shift() ?? last) }) as const
  vi.mocked(Api.fetchLivePhotoJob).mockImplementation(async () => next())
}
let notice = vi.spyOn(ports, 'showNotice')
beforeEach(() => {
  notice = vi.spyOn(ports, 'showNotice').mockReturnValue()
  vi.mocked(Api.createLivePhotoJob).mockResolvedValue('job')
})
afterEach(() => vi.restoreAllMocks())

/** Two pixels. */
const bitmap =
  'data:image/bmp;base64,Qk0+AAAAAAAAADYAAAAoAAAAAgAAAAEAAAABABgAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAD//////wAA'

async function picture(name: string, lastModified: number): Promise<File> {
  const canvas = new OffscreenCanvas(8, 8)
  canvas.getContext('2d')?.fillRect(0, 0, 8, 8)
  return new File([await canvas.convertToBlob()], name, { lastModified })
}

async function pickedPage() {
  const screen = await renderTool('live-photo')
  const files = [
    new File([await (await fetch(bitmap)).blob()], 'old.bmp', { lastModified: 1 }),
    new File([await (await fetch(clip)).blob()], 'CLIP.MP4', { lastModified: 3 }),
    await picture('new.png', 2),
    new File(['no picture'], 'text.jpg', { lastModified: 4 }),
  ]
  chooseFiles(...files)
  await screen.getByRole('button', { name: '选择图片或视频' }).click()
  await screen.getByRole('button', { name: '添加(3)' }).click()
  return screen
}

test('what was picked becomes a photo that is saved', async () => {
  const screen = await pickedPage()
  const help = '当前图片格式无法解析，请在相册中转成 JPG 或 PNG 后重试'
  expect(notice).toHaveBeenCalledWith(help, { kind: 'error' })
  const names = () =>
    screen
      .getByRole('button', { name: /，/ })
      .elements()
      .map((item) => item.ariaLabel)
  await expect.poll(() => names()).toEqual(['CLIP.MP4，视频 · 00:01', 'new.png，图片', 'old.bmp，图片'])

  await screen.getByRole('button', { name: /old.bmp/ }).click()
  await screen.getByRole('button', { name: '删除素材' }).first().click()
  await expect.element(screen.getByRole('button', { name: /old.bmp/ })).toHaveAttribute('aria-pressed', 'true')

  answers({ status: 'queued' }, { progress: 0.375 }, { status: 'succeeded', result })
  await screen.getByRole('button', { name: '开始制作' }).click()
  await expect.element(screen.getByText('排队中...')).toBeVisible()
  const [sent] = vi.mocked(Api.createLivePhotoJob).mock.lastCall ?? []
  expect(sent?.map(({ name }) => name)).toEqual(['new.png', 'old.png'])
  await expect.element(screen.getByText('38%')).toBeVisible()

  vi.mocked(Saver.saveLivePhoto).mockResolvedValueOnce({ failure: 'network', message: '下载超时' })
  vi.mocked(Saver.saveLivePhoto).mockResolvedValueOnce({ savedId: 'a.MP.jpg' })
  await screen.getByRole('button', { name: '保存实况' }).click({ timeout: 20_000 })
  await screen.getByRole('button', { name: '重试保存' }).click()
  await expect.element(screen.getByText('已保存到相册')).toBeVisible()
  await screen.getByRole('button', { name: '再做一张' }).click()
  await expect.element(screen.getByText('选择图片或视频')).toBeVisible()
})

test('whoever leaves a running job finds it again', async () => {
  const left = await pickedPage()
  answers({ progress: 0.5 })
  await left.getByRole('button', { name: '开始制作' }).click()
  await expect.element(left.getByText('50%')).toBeVisible()
  await systemBack()
  await left.getByRole('button', { name: '留在页面' }).click()
  await expect.element(left.getByText('50%')).toBeVisible()
  await left.unmount()

  answers({ status: 'succeeded', result })
  const screen = await renderTool('live-photo')
  vi.mocked(Saver.saveLivePhoto).mockResolvedValueOnce({ failure: 'expired', message: '结果已过期，请重新生成' })
  await screen.getByRole('button', { name: '保存实况' }).click({ timeout: 20_000 })
  await expect.element(screen.getByText('结果已过期')).toBeVisible()

  answers({ status: 'failed', error: 'invalid_video' })
  await screen.getByRole('button', { name: '重新生成' }).click()
  await expect.element(screen.getByText('这段视频无法读取，请换一段')).toBeVisible()
})

test('a photo is looked for again when a server that has not made it stood in for the one that has', async () => {
  const early = await pickedPage()
  answers({ status: 'failed', error: '任务不存在', isUnknown: true })
  await early.getByRole('button', { name: '开始制作' }).click()
  await expect.element(early.getByText('任务不存在')).toBeVisible()
  await early.unmount()
  answers({ status: 'succeeded', result })
  const screen = await renderTool('live-photo')
  await expect.element(screen.getByRole('button', { name: '保存实况' })).toBeVisible()
})
