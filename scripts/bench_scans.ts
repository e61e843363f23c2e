import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Browser, Page } from 'playwright'
import sharp from 'sharp'
import { choose, fingerRests, onToolPage, seen, timeUntil } from './bench_pages'
import { type Measure, signedIn } from './bench_texts'

/** A sheet with lines, askew on a grained table. */
export async function photo(): Promise<string> {
  const line = (row: number) => `<path d="M${1400 - row * 7} ${500 + row * 50}h1300" stroke-dasharray="${20 + row} 9"/>`
  const grain = (row: number) => `<path d="M0 ${row * 30}H4000" stroke="hsl(28 40% ${20 + (row % 7)}%)"/>`
  const lines = (count: number, draw: (row: number) => string) => Array.from({ length: count }, (_, row) => draw(row))
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="4000" height="3000">
    <g stroke-width="30">${lines(101, grain).join('')}</g>
    <path d="M1250 260L2950 420L3050 2790L820 2600Z" fill="#e4e2da"/>
    <g stroke="#222" stroke-width="16">${lines(36, line).join('')}</g></svg>`
  const path = join(mkdtempSync(join(tmpdir(), 'bench-')), 'photo.jpg')
  await sharp(Buffer.from(svg)).jpeg({ quality: 92 }).toFile(path)
  return path
}

/** A camera that always sees the same. */
async function lookAt(page: Page, file: string): Promise<void> {
  await page.evaluate(
    (photo) => {
      const canvas = document.createElement('canvas')
      const view = canvas.getContext('2d')
      setInterval(() => view?.fillRect(0, 0, 9, 9), 100)
      navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
      const taken = new Blob([Uint8Array.from(atob(photo), (char) => char.charCodeAt(0))], { type: 'image/jpeg' })
      ImageCapture.prototype.takePhoto = async () => taken
    },
    readFileSync(file, 'base64'),
  )
}

export async function measuresOfScans(browser: Browser, address: string): Promise<Measure[]> {
  const context = await signedIn(browser, address, 'bench-scan')
  const file = await photo()

  const onPage = (tool: string, measure: (page: Page) => Promise<number>) => onToolPage(context, tool, measure)
  /** Its pages are there again when it is opened the next time, until they are deleted. */
  const onScanner = (measure: (page: Page) => Promise<number>) =>
    onPage('scan-to-pdf', async (page) => {
      const measured = await measure(page)
      await fingerRests(page)
      await page.getByRole('button', { name: '重新扫描' }).tap()
      await fingerRests(page)
      await page.getByRole('button', { name: '删除', exact: true }).tap()
      await page.getByRole('button', { name: '开始扫描', exact: true }).waitFor()
      await page.waitForTimeout(1000)
      return measured
    })
  const until = (work: () => Promise<unknown>, page: Page, text: string) =>
    timeUntil(page, work, () => seen(page.getByText(text, { exact: true })))

  return [
    {
      name: '选照片，到看见四角',
      limit: 800,
      measure: () => onPage('photo-to-scan', (page) => until(() => choose(page, '选择照片', file), page, '扫描效果')),
    },
    {
      name: '四角变成扫描件',
      limit: 800,
      measure: () =>
        onPage('photo-to-scan', async (page) => {
          await choose(page, '选择照片', file)
          const make = page.getByRole('button', { name: '生成扫描件' })
          await make.waitFor()
          return until(() => make.tap(), page, '扫描件预览')
        }),
    },
    {
      name: '照片里找二维码',
      limit: 1000,
      measure: () =>
        onPage('qr-code-scanner', (page) =>
          until(() => choose(page, '选择二维码图片', file), page, '未识别到有效二维码，请确认图像清晰且包含完整静区'),
        ),
    },
    {
      name: '30 页变成 PDF',
      limit: 500,
      measure: () =>
        onScanner(async (page) => {
          await choose(page, '从相册添加', Array(30).fill(file))
          await fingerRests(page)
          await page.getByRole('button', { name: '添加 30 张' }).tap()
          await page.getByText('调整纸张四角 1/30').waitFor()
          await fingerRests(page)
          await page.getByRole('button', { name: '全部完成' }).tap()
          const make = page.getByRole('button', { name: '生成 PDF' })
          await make.waitFor({ timeout: 120_000 })
          return until(() => make.tap(), page, '保存 PDF')
        }),
    },
    {
      name: '拍的 30 页变成 PDF',
      limit: 6000,
      measure: () =>
        onScanner(async (page) => {
          await lookAt(page, file)
          await page.getByRole('button', { name: '开始扫描', exact: true }).tap()
          for (let taken = 1; taken <= 30; taken++) {
            await page.getByRole('button', { name: '拍照' }).click()
            await page.getByRole('button', { name: '完成这一页' }).click()
            await page.getByText(`已拍 ${taken} 页 · 最多 30 页`).waitFor()
          }
          await page.getByRole('button', { name: '确定' }).click()
          return until(() => page.getByRole('button', { name: '生成 PDF' }).click(), page, '保存 PDF')
        }),
    },
  ]
}
