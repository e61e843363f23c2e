import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { exportWidgetImage } from '@/presentation/widgets/results/export_widget_image'
import { CameraToolSurface } from './camera_tool_surface'
import { ExternalWebSurface } from './external_web_surface'
import { HtmlPreviewSurface } from './html_preview_surface'

afterEach(() => vi.restoreAllMocks())

const canvas = document.createElement('canvas')
canvas.getContext('2d')

test('the camera runs while its surface is shown, and failures are said in words', async () => {
  const stream = canvas.captureStream()
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(stream)
  const onStatus = vi.fn()
  const surface = (torchEnabled: boolean) => (
    <CameraToolSurface mode="mirror" zoom={2} mirrored torchEnabled={torchEnabled} onStatus={onStatus} />
  )
  const screen = await render(surface(false))
  await expect.poll(() => onStatus).toHaveBeenLastCalledWith('摄像头已启动')
  expect(open.mock.lastCall?.[0]).toMatchObject({ audio: false, video: { facingMode: { ideal: 'user' } } })
  await screen.rerender(surface(true))
  await expect.poll(() => onStatus).toHaveBeenLastCalledWith('当前设备相机不支持闪光灯控制')
  await screen.unmount()
  await expect.poll(() => stream.getTracks()[0]?.readyState).toBe('ended')

  open.mockRejectedValue(new DOMException('no', 'NotAllowedError'))
  await render(surface(false))
  await expect.poll(() => onStatus).toHaveBeenLastCalledWith('相机权限被拒绝，请在系统设置中允许后重试')
})

test('a region of the page becomes a picture in its own colours', async () => {
  document.documentElement.style.setProperty('--sample', 'rgb(10, 200, 30)')
  const screen = await render(
    <div data-testid="region" style={{ width: 40, height: 20, background: 'var(--sample)' }} />,
  )
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  const create = vi.spyOn(URL, 'createObjectURL')
  const region = screen.getByTestId('region').element() as HTMLElement
  expect(await exportWidgetImage(region, '榜单.png', { pixelRatio: 2 })).toBe('浏览器下载目录')
  expect(save).toHaveBeenCalledOnce()

  const picture = await createImageBitmap(create.mock.lastCall?.[0] as Blob)
  expect([picture.width, picture.height]).toEqual([80, 40])
  const context = new OffscreenCanvas(80, 40).getContext('2d')
  context?.drawImage(picture, 0, 0)
  expect([...(context?.getImageData(40, 20, 1, 1).data ?? [])]).toEqual([10, 200, 30, 255])

  await expect(exportWidgetImage(null, 'a.png')).rejects.toThrow('导出区域尚未准备好')
})

test('an outside page is framed unless its site refuses', async () => {
  const answer = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  const screen = await render(<ExternalWebSurface url="https://site.test/" title="天气" />)
  await expect.element(screen.getByTitle('天气')).toHaveAttribute('sandbox', expect.stringContaining('same-origin'))
  answer.mockResolvedValue(new Response(null, { headers: { 'x-frame-options': 'DENY' } }))
  await screen.rerender(<ExternalWebSurface key="2" url="https://site.test/" title="天气" />)
  await expect.element(screen.getByText('在浏览器中打开')).toBeVisible()
  // The frame has loaded by then, with the browser's own page for sites that are away.
  answer.mockImplementation(async () => {
    await new Promise((next) => setTimeout(next, 500))
    throw new TypeError('Failed to fetch')
  })
  await screen.rerender(<ExternalWebSurface key="gone" url="https://site.test/" title="天气" />)
  await expect.element(screen.getByText('来源页面加载失败')).toBeVisible()
  answer.mockResolvedValue(new Response())
  await screen.rerender(<ExternalWebSurface key="3" url={location.origin} title="自己" />)
  const ownPage = screen.getByTitle('自己').element()
  expect(ownPage.getAttribute('sandbox')).not.toContain('same-origin')
})

test('a previewed document runs its scripts but reaches nothing of the app', async () => {
  const heard = new Promise((resolve) =>
    window.addEventListener('message', ({ data }) => resolve(data), { once: true }),
  )
  const script = `let seen; try { seen = localStorage.length + parent.document.title } catch { seen = '没有权限' }
    parent.postMessage(seen, '*')`
  await render(<HtmlPreviewSurface html={`<script>${script}</script>`} />)
  expect(await heard).toBe('没有权限')
})
