import { afterEach, expect, test, vi } from 'vitest'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.unstubAllGlobals())

const path = '/api/v1/vantor/image-upload'
const picture = (name: string, size = 8) => new File([new Uint8Array(size)], name)

async function open() {
  vi.spyOn(CloudSyncController, 'authorized').mockImplementation((call) => call('token'))
  const screen = await renderTool('image-to-link')
  const upload = screen.getByRole('button', { name: /^上传/ })
  const pick = async (file: File) => {
    chooseFiles(file)
    await screen.getByRole('button', { name: /选择图片/ }).click()
  }
  return { screen, upload, pick }
}

test('a picture becomes a link, and one that doesn’t fit leaves both', async () => {
  playOnlineService({
    [path]: () => ({ body: { url: 'http://localhost:1/p.png', expires_at: '2027-01-30T12:00:00Z' } }),
  })
  const { screen, upload, pick } = await open()
  await expect.element(upload).toBeDisabled()
  await pick(picture('小猫.png', 10_485_760))
  await upload.click()
  await expect.element(screen.getByText('http://localhost:1/p.png')).toBeVisible()
  await expect.element(screen.getByText('有效期至 2027-01-30，到期后链接自动失效')).toBeVisible()
  await expect.element(screen.getByText(/只能在本设备上打开/)).toBeVisible()

  await pick(picture('大图.png', 10_485_761))
  await expect.element(screen.getByText('图片不能超过 10MB，请压缩后重试')).toBeVisible()
  await pick(picture('空.png', 0))
  await expect.element(screen.getByText('图片内容为空，请重新选择')).toBeVisible()
  await expect.element(screen.getByText('小猫.png')).toBeVisible()
  await expect.element(screen.getByText('http://localhost:1/p.png')).toBeVisible()
})

test('a photo that most browsers don’t show becomes a JPEG', async () => {
  vi.spyOn(pictureService, 'run').mockResolvedValueOnce(picture('IMG_1.jpg'))
  const { screen, pick } = await open()
  await pick(new File(['----ftypheic'], 'IMG_1.heic'))
  await expect.element(screen.getByText('IMG_1.jpg')).toBeVisible()
})

test('a link that comes after another picture was picked is dropped; a failure leaves the picture', async () => {
  let answer = (_: { body: unknown }) => {}
  const asked = playOnlineService({
    [path]: () =>
      new Promise((give) => {
        answer = give
      }),
  })
  const { screen, upload, pick } = await open()
  await pick(picture('一.png'))
  await upload.click()
  await expect.poll(() => asked).toHaveLength(1)
  await pick(picture('二.png'))
  await expect.element(upload).toBeEnabled()
  answer({ body: { url: 'https://a.test/1.png' } })
  await upload.click()
  await expect.poll(() => asked).toHaveLength(2)
  answer({ body: '<html>' })
  await expect.element(screen.getByText('上传服务返回了无法识别的结果，请稍后重试')).toBeVisible()
  await expect.element(screen.getByText('https://a.test/1.png')).not.toBeInTheDocument()
  await expect.element(screen.getByText('二.png')).toBeVisible()
  await expect.element(upload).toBeEnabled()
})
