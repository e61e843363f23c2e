import type { Browser, Page } from 'playwright'
import { choose, onToolPage, seen, timeUntil } from './bench_pages'
import { photo } from './bench_scans'
import { type Measure, signedIn } from './bench_texts'
import { worstFrame } from './worst_frame'

export async function measuresOfPictures(browser: Browser, address: string): Promise<Measure[]> {
  const context = await signedIn(browser, address, 'bench-picture')
  const file = await photo()
  const row = (name: string, limit: number, tool: string, measure: (page: Page) => Promise<number>): Measure => ({
    name,
    limit,
    measure: () => onToolPage(context, tool, measure),
  })

  const pick = (page: Page) =>
    timeUntil(
      page,
      () => choose(page, '选择图片', file),
      () => seen(page.getByRole('img', { name: '图片预览' })),
    )
  const saved = (page: Page) => seen(page.getByText(/已(导出|保存)到 /).first())
  const tap = (page: Page, button: string) => page.getByRole('button', { name: button }).tap()

  return [
    row('选图片，到看见预览', 300, 'image-color-adjust', pick),
    row('改一项设置，到看见效果', 100, 'image-color-adjust', async (page) => {
      await pick(page)
      await page.waitForTimeout(1000)
      return timeUntilDrawn(page, '亮度')
    }),
    row('选图片和改设置时最慢的一帧', 50, 'image-color-adjust', async (page) => {
      const worst = worstFrame(page, 3000)
      await pick(page)
      await timeUntilDrawn(page, '亮度')
      return worst
    }),
    row('缩到 800 宽并保存', 400, 'image-resize', async (page) => {
      await pick(page)
      await page.getByLabel('宽度').fill('800')
      return timeUntil(
        page,
        () => tap(page, '保存图片'),
        () => saved(page),
      )
    }),
    row('压缩，到看见大小', 500, 'image-compress', async (page) => {
      await pick(page)
      const told = page.getByText(' → ')
      const before = await told.textContent()
      return timeUntil(
        page,
        () => page.getByLabel('画质').press('ArrowRight'),
        () => seen(told.filter({ hasNotText: before ?? '' })),
      )
    }),
    row('导出渐变图', 500, 'gradient-generator', (page) =>
      timeUntil(
        page,
        () => tap(page, '导出 1920×1080 PNG'),
        () => saved(page),
      ),
    ),
    row('4000 × 4000 的纯色图', 1500, 'solid-color-generator', async (page) => {
      await page.getByLabel('宽度 px').fill('4000')
      await page.getByLabel('高度 px').fill('4000')
      return timeUntil(
        page,
        () => tap(page, '生成 PNG'),
        () => seen(page.getByText('已生成 4000 × 4000 PNG 图片')),
      )
    }),
    row('选照片，到看见配色', 1000, 'image-palette-extractor', (page) =>
      timeUntil(
        page,
        () => choose(page, '选择图片', file),
        () => seen(page.getByText(/已提取 \d+ 个主色/)),
      ),
    ),
    row('不含 EXIF 的副本', 1000, 'image-exif-tool', async (page) => {
      await choose(page, '选择图片', file)
      const make = page.getByRole('button', { name: '生成并准备导出' })
      await make.waitFor()
      return timeUntil(
        page,
        () => make.tap(),
        () => seen(page.getByText('处理完成')),
      )
    }),
    row('滑块的一步（四分之一的速度）', 33, 'box-shadow-generator', async (page) => {
      const session = await page.context().newCDPSession(page)
      await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
      return worstStep(page, '模糊半径')
    }),
  ]
}

/** Moves a slider by one step and waits until the picture is drawn anew. */
async function timeUntilDrawn(page: Page, slider: string): Promise<number> {
  const drawn = page.evaluate(
    () =>
      new Promise<number>((end) => {
        const { drawImage } = CanvasRenderingContext2D.prototype
        let start = 0
        addEventListener('input', () => {
          start = performance.now()
        })
        CanvasRenderingContext2D.prototype.drawImage = function (...args: unknown[]) {
          Reflect.apply(drawImage, this, args)
          if (start > 0) end(performance.now() - start)
        }
      }),
  )
  await page.getByLabel(slider).press('ArrowRight')
  return drawn
}

/** Milliseconds from a slider's step to the frame that shows it: the slowest of ten. */
async function worstStep(page: Page, slider: string): Promise<number> {
  const steps = page.evaluate(async () => {
    let worst = 0
    for (let step = 0; step < 10; step++) {
      const { timeStamp } = await new Promise<Event>((next) => addEventListener('input', next, { once: true }))
      worst = Math.max(worst, (await new Promise<number>(requestAnimationFrame)) - timeStamp)
    }
    return worst
  })
  const field = page.getByLabel(slider)
  for (let step = 0; step < 10; step++) {
    await field.press('ArrowRight')
    await page.waitForTimeout(100)
  }
  return steps
}
