import { afterEach, expect, test, vi } from 'vitest'
import { ports } from '@/core/ports'
import * as ExternalUrl from '@/platform/external_url'
import { doubleTap } from '@/presentation/testing/double_tap'
import { renderTool } from '@/presentation/testing/render_tool'

vi.mock('@/platform/external_url', { spy: true })
afterEach(() => vi.restoreAllMocks())

const backCamera = (...capabilities: string[]) => {
  const stream = document.createElement('canvas').captureStream()
  const [track] = stream.getVideoTracks()
  if (!track) throw new Error('a canvas has a picture')
  vi.spyOn(track, 'getCapabilities').mockReturnValue(Object.fromEntries(capabilities.map((name) => [name, true])))
  const apply = vi.spyOn(track, 'applyConstraints').mockResolvedValue()
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(stream)
  return { track, apply }
}

test('the torch shines while it is on, and goes out with its page', async () => {
  const screen = await renderTool('flashlight')
  const { track, apply } = backCamera('torch')
  await screen.getByRole('button', { name: '开启补光' }).click()
  await expect.element(screen.getByText('闪光灯已开启')).toBeVisible()
  expect(apply).toHaveBeenCalledWith({ advanced: [{ torch: true }] })
  expect(track.readyState).toBe('live')
  await screen.unmount()
  await expect.poll(() => track.readyState).toBe('ended')
})

test('a camera without a flash is closed again', async () => {
  const screen = await renderTool('flashlight')
  const { track } = backCamera()
  await screen.getByRole('button', { name: '开启补光' }).click()
  await expect.element(screen.getByText('当前设备相机不支持闪光灯控制')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '开启补光' })).toBeEnabled()
  expect(track.readyState).toBe('ended')
})

test('whoever has allowed the camera after all opens it again', async () => {
  backCamera()
  vi.mocked(navigator.mediaDevices.getUserMedia).mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  const screen = await renderTool('mirror-camera')
  await expect.element(screen.getByText('相机权限被拒绝，请在系统设置中允许后重试')).toBeVisible()
  await screen.getByRole('button', { name: '重试' }).click()
  await expect.element(screen.getByText('摄像头已启动')).toBeVisible()
})

test('only a whole link to a safe address leaves the app', async () => {
  const open = vi.spyOn(ExternalUrl, 'openExternalUrl').mockResolvedValue(true)
  const screen = await renderTool('authorized-downloader')
  const link = screen.getByLabelText('文件链接')
  const press = () => screen.getByRole('button', { name: '打开下载' }).click()
  for (const refused of [
    '',
    'http://example.com/a.mp4',
    'https:///a.mp4',
    'example.com/a.mp4',
    'javascript:alert(1)',
  ]) {
    await link.fill(refused)
    await press()
    await expect.element(screen.getByText('请输入完整的 HTTPS 公开文件直链')).toBeVisible()
  }
  expect(open).not.toHaveBeenCalled()

  await link.fill('\n HTTPS://Example.com/视频.mp4 ')
  await press()
  await expect.element(screen.getByText('已交给浏览器打开；仅下载你有权保存的公开文件')).toBeVisible()
  expect(open).toHaveBeenCalledWith('https://example.com/%E8%A7%86%E9%A2%91.mp4')
  for (const shared of ['【照片】https://example.com/a.jpg，很好看', 'https://example.com/a.jpg 密码：12\n请下载']) {
    open.mockClear()
    await link.fill(shared)
    await press()
    await vi.waitFor(() => expect(open).toHaveBeenCalledWith('https://example.com/a.jpg'))
  }
})

test('the odd cell brings a point, any other one ends the game', async () => {
  const notice = vi.spyOn(ports, 'showNotice').mockReturnValue()
  const screen = await renderTool('color-recognition-game')
  const cells = () => screen.getByRole('button', { name: /颜色方块/ }).elements() as HTMLElement[]
  const differs = (cell: HTMLElement) =>
    cells().filter((other) => other.style.background === cell.style.background).length === 1
  for (const said of ['找到了！继续下一组', '找到了！继续下一组', '正确，难度提升！']) {
    // The second half of a double tap would meet the next board.
    await doubleTap(screen.getByRole('button', { name: cells().find(differs)?.ariaLabel ?? '', exact: true }))
    await expect.poll(() => notice.mock.lastCall?.[0]).toBe(said)
    notice.mockClear()
  }
  expect(cells()).toHaveLength(16)

  cells()
    .find((cell) => !differs(cell))
    ?.click()
  await expect.element(screen.getByText('最终得分：3')).toBeVisible()
  await screen.getByRole('button', { name: '再来一局' }).click()
  await expect.element(screen.getByTestId('color-score')).toHaveTextContent('0')
  await expect.poll(() => cells()).toHaveLength(9)
})

test('the level follows the device, and stays as it is when set to zero', async () => {
  const screen = await renderTool('angle-measurement')
  const tilt = (x: number | null, y: number | null, z: number | null) =>
    dispatchEvent(new DeviceMotionEvent('devicemotion', { accelerationIncludingGravity: { x, y, z } }))
  tilt(null, null, null)
  tilt(3, 0, 9)
  await expect.element(screen.getByText('18.4°')).toBeVisible()
  await expect.element(screen.getByText('33.3%')).toBeVisible()
  await screen.getByRole('button', { name: '归零' }).click()
  tilt(3, 0, 9)
  await expect.element(screen.getByText('0.0°')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '恢复读取' })).toBeVisible()
})

test('without a sensor the slider sets the angle', async () => {
  const screen = await renderTool('angle-measurement')
  const failure = '当前设备没有可用的倾角传感器，请使用下方手动滑杆'
  await expect.element(screen.getByText(failure)).toBeVisible()
  await screen.getByRole('slider').fill('-45')
  await expect.element(screen.getByText('逆时针')).toBeVisible()
  await expect.element(screen.getByText('100.0%')).toBeVisible()
})

test('half as wide is twice as far', async () => {
  const screen = await renderTool('camera-distance')
  const width = screen.getByLabelText('目标宽度 px')
  const press = () => screen.getByRole('button', { name: '计算距离' }).click()
  await press()
  await expect.element(screen.getByText('估算距离 200.0 cm')).toBeVisible()
  await width.fill('40')
  await press()
  await expect.element(screen.getByText('估算距离 400.0 cm')).toBeVisible()
  await width.fill('0')
  await press()
  await expect.element(screen.getByText('请输入大于 0 的有效数值')).toBeVisible()
})

test('each half of the screen glows in its own colour', async () => {
  const screen = await renderTool('kitten-fill-light')
  await screen.getByRole('button', { name: '分屏补光' }).click()
  const half = (name: string) => screen.getByRole('button', { name, exact: true })
  // The panel covers its middle.
  await half('下分屏').click({ position: { x: 20, y: 20 } })
  await screen.getByRole('button', { name: '少女感' }).click()
  await expect.element(half('下分屏')).toHaveStyle({ background: '#FFB6C1' })
  await expect.element(half('上分屏')).toHaveStyle({ background: '#8A2BE2' })
  await screen.getByRole('slider', { name: '亮度' }).fill('0')
  await expect.element(half('下分屏')).toHaveStyle({ background: '#000000' })
  await screen.getByRole('slider', { name: '亮度' }).fill('1')
  await expect.element(half('下分屏')).toHaveStyle({ background: '#FFB6C1' })
})
