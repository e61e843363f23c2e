import { afterEach, expect, test, vi } from 'vitest'
import { type Locator, userEvent } from 'vitest/browser'
import { cleanup } from 'vitest-browser-react'
import { writeGif } from '@/core/pictures/gif_file'
import { canvasOf } from '@/platform/images/canvas'
import { faceService } from '@/platform/workers/images/face_worker'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import { systemBack } from '@/presentation/testing/system_back'

afterEach(() => vi.restoreAllMocks())

async function photo(name: string, colour: string): Promise<File> {
  const { canvas, context } = canvasOf(400, 300)
  context.fillStyle = colour
  context.fillRect(0, 0, 400, 300)
  return new File([await canvas.convertToBlob({ type: 'image/png' })], name)
}

/** Red, green and blue in the middle of the picture that the page shows. */
function middle(picture: Element): number[] {
  const canvas = picture as HTMLCanvasElement
  const pixel = canvas.getContext('2d')?.getImageData(canvas.width / 2, canvas.height / 2, 1, 1)
  return [...(pixel?.data ?? [])].slice(0, 3)
}

test('a picture is chosen, changed and saved; the preview ends with the last of many quick changes', async () => {
  const screen = await renderTool('image-color-adjust')
  chooseFiles(await photo('IMG_1.png', 'rgb(100 100 100)'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  const picture = screen.getByRole('img', { name: '图片预览' })
  await expect.element(screen.getByText(/^IMG_1.png · 400 × 300 · /)).toBeVisible()
  // By keyboard one goes on where the button was.
  await expect.element(screen.getByRole('heading', { name: '图片预览' })).toHaveFocus()

  screen.getByRole('slider', { name: '亮度' }).element().focus()
  await userEvent.keyboard('{ArrowRight>10/}')
  await expect.poll(() => middle(picture.element())).toEqual([113, 113, 113])

  const file = await fileSavedBy(screen.getByRole('button', { name: '保存图片' }))
  await expect.element(screen.getByText(/^已导出到 .*（IMG_1-调色.png）$/)).toBeVisible()
  const saved = await createImageBitmap(file)
  const { context } = canvasOf(saved.width, saved.height)
  context.drawImage(saved, 0, 0)
  expect([saved.width, saved.height, ...context.getImageData(9, 9, 1, 1).data]).toEqual([400, 300, 113, 113, 113, 255])

  // The next picture begins with settings of its own, and what can't be read changes nothing.
  chooseFiles(await photo('b.png', 'rgb(0 0 200)'))
  await screen.getByRole('button', { name: '更换图片' }).click()
  await expect.element(screen.getByText(/^b.png/)).toBeVisible()
  await expect.poll(() => middle(picture.element())).toEqual([0, 0, 200])
  chooseFiles(new File(['hello'], 'c.jpg'))
  await screen.getByRole('button', { name: '更换图片' }).click()
  await expect.element(screen.getByText('无法识别该图片格式')).toBeVisible()
  await expect.element(screen.getByText(/^b.png/)).toBeVisible()
})

test('a picture without marks waits for its faces; one with marks can be saved at once', async () => {
  const search = Promise.withResolvers<never>()
  vi.spyOn(faceService, 'run').mockReturnValue(search.promise)
  const screen = await renderTool('face-mosaic')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await expect.element(screen.getByText('正在识别人脸…')).toBeVisible()
  await expect.element(screen.getByRole('progressbar')).toBeVisible()
  await screen.getByRole('application').click()
  expect((await fileSavedBy(screen.getByRole('button', { name: '保存图片' }))).size).toBeGreaterThan(0)

  await screen.getByRole('button', { name: '删除第 1 个框' }).click()
  await expect.element(screen.getByRole('button', { name: '处理中' })).toBeVisible()
  search.resolve([{ left: 0.4, top: 0.4, width: 0.2, height: 0.2, sureness: 1 }] as never)
  await expect.element(screen.getByText('识别到 1 张人脸，可拖动调整')).toBeVisible()
  expect((await fileSavedBy(screen.getByRole('button', { name: '保存图片' }))).size).toBeGreaterThan(0)
})

test('the settings stay where they are when the finished size arrives', async () => {
  const run = pictureService.run
  const held = Promise.withResolvers<void>()
  vi.spyOn(pictureService, 'run').mockImplementation(async (name, ...rest) => {
    if (name === 'makePicture') await held.promise
    return run(name, ...rest)
  })
  const screen = await renderTool('image-convert')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await expect.element(screen.getByText(/→ …$/)).toBeVisible()
  const topOf = (locator: Locator) => locator.element().getBoundingClientRect().top
  const below = () => topOf(screen.getByRole('radio', { name: 'PNG' })) - topOf(screen.getByRole('img'))
  const before = below()
  held.resolve()
  await expect.element(screen.getByText(/→ \d/)).toBeVisible()
  expect(below()).toBe(before)
})

test('the height follows a width typed on a Chinese keyboard', async () => {
  const screen = await renderTool('image-resize')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await screen.getByLabelText('宽度').fill('２００')
  await expect.element(screen.getByLabelText('高度')).toHaveValue('150')
})

test('a size is read as offices write it, and refused where phones have no room for it', async () => {
  const screen = await renderTool('image-batch-resize')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  const sizes = screen.getByLabelText('尺寸（每行一个')
  await sizes.fill('35像素（宽）×44像素（高）')
  const pictures = await fileSavedBy(screen.getByRole('button', { name: '打包图片' }))
  expect(await pictures.text()).toContain('35x44')

  await sizes.fill('16384 × 16384')
  await screen.getByRole('button', { name: '打包图片' }).click()
  await expect.element(screen.getByText('输出尺寸过大，请减小宽高')).toBeVisible()
})

test('more pictures end the complaint about too few; an empty file among them is left out alone', async () => {
  const screen = await renderTool('image-merge')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await screen.getByRole('button', { name: '保存图片' }).click()
  await expect.element(screen.getByText('请至少选择 2 张图片')).toBeVisible()
  chooseFiles(new File([], 'b.png'), await photo('c.png', 'blue'))
  await screen.getByRole('button', { name: '添加图片' }).click()
  await expect.element(screen.getByText(/^b.png：所选文件内容为空/)).toBeVisible()
  await expect.element(screen.getByText('2. c.png')).toBeVisible()
})

test('whoever puts an animation among other pictures hears that it stops', async () => {
  const screen = await renderTool('image-merge')
  const still = { width: 1, height: 1, pixels: new Uint8Array(1), delay: 10 }
  const stills = [0, 255].map((red) => ({ ...still, palette: [[red, 0, 0, 255]] as const }))
  chooseFiles(await photo('a.png', 'red'), new File([writeGif(stills)], 'b.gif'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await expect.element(screen.getByText('动图只处理第一帧')).toBeVisible()
})

test('the list tells the size of the chosen file, not of the one that the browser reads in its place', async () => {
  const screen = await renderTool('image-to-gif')
  const opened = { full: { width: 4, height: 3 }, thumbnail: await createImageBitmap(await photo('a.png', 'red')) }
  const readable = new Blob([new Uint8Array(9000)], { type: 'image/jpeg' })
  vi.spyOn(pictureService, 'run').mockResolvedValueOnce({ ...opened, readable } as never)
  chooseFiles(new File(['photo'], 'a.heic'))
  await screen.getByRole('button', { name: '点击选择图片' }).click()
  await expect.element(screen.getByText('4 × 3 · 5 B')).toBeVisible()
})

test('a finger scrolls the page over a picture, and takes a corner of the whole picture from outside', async () => {
  const stageOf = async (tool: string) => {
    const screen = await renderTool(tool)
    chooseFiles(await photo('a.png', 'red'))
    await screen.getByRole('button', { name: '点击选择图片' }).click()
    const picture = screen.getByRole('img', { name: '图片预览' })
    await expect.element(picture).toBeVisible()
    return picture.element()
  }
  const plain = await stageOf('image-grayscale')
  expect(getComputedStyle(plain.closest('[data-layered]') ?? plain).touchAction).toBe('pan-y')
  await cleanup()
  const { left, top } = (await stageOf('image-crop')).getBoundingClientRect()
  expect(document.elementFromPoint(left - 14, top - 14)?.className).toContain('drag-handle')
})

test('a tap on the drawing board leaves a dot, which is not lost without a question', async () => {
  const screen = await renderTool('drawing-board')
  const board = screen.getByRole('img', { name: '画板' })
  await board.click()
  await expect.poll(() => middle(board.element())).toEqual([0x1f, 0x29, 0x37])
  await systemBack()
  await expect.element(screen.getByText('离开并丢掉这幅画？')).toBeVisible()
})

test('what was painted over in a photo is not lost without a question either', async () => {
  const screen = await renderTool('image-eraser-local')
  chooseFiles(await photo('a.png', 'red'))
  await screen.getByRole('button', { name: '选择要去水印的图片' }).click()
  await screen.getByRole('img', { name: '涂抹要去除的地方' }).click()
  await systemBack()
  await expect.element(screen.getByText('离开并丢掉修改？')).toBeVisible()
})
