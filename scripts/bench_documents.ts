import { createWriteStream, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { PDFDocument } from '@cantoo/pdf-lib'
import { Zip, ZipPassThrough } from 'fflate'
import type { Browser, Page } from 'playwright'
import sharp from 'sharp'
import { markdownToDocx } from '@/domain/services/documents/docx_writer'
import { jsonToXlsx } from '@/domain/services/documents/xlsx_writer'
import { fingerRests } from './bench_pages'
import { type Measure, onPage, run, signedIn, type Work } from './bench_texts'

const folder = mkdtempSync(join(tmpdir(), 'bench-'))
process.once('exit', () => rmSync(folder, { recursive: true, force: true }))
const megabyte = 1024 * 1024

/** 100,000 rows of 10 columns. */
const rows = JSON.stringify(
  Array.from({ length: 100_000 }, (_, row) => ({
    编号: row,
    姓名: `客户 ${row % 977}`,
    城市: '上海',
    地址: `第 ${row} 号`,
    邮编: `2000${row % 90}`,
    价格: row * 1.25,
    数量: row % 7,
    已付: row % 2 === 0,
    日期: '2026-05-01',
    备注: null,
  })),
)

const markdown = Array.from(
  { length: 7000 },
  (_, row) =>
    `## 第 ${row} 节\n\n这一节包含 **重点**、*强调* 与 [链接](https://a.example/${row})。\n\n- 第一项\n- 第二项\n`,
).join('\n')

function keep(name: string, content: Uint8Array): string {
  const path = join(folder, name)
  writeFileSync(path, content)
  return path
}

/** Sheets as scanners write them, at 300 dots an inch and near 2 MB each: as many as the tools take, up to 100 MB. */
async function scans(): Promise<string> {
  const text = (row: number) =>
    `<text x="200" y="${250 + row * 50}" font-size="36">第 ${row} 行 scanned text ${row * 977}</text>`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="2480" height="3508">
    <rect width="2480" height="3508" fill="#f4f1e8"/>${Array.from({ length: 60 }, (_, row) => text(row)).join('')}</svg>`
  const noise = { type: 'gaussian', mean: 128, sigma: 45 } as const
  const grain = sharp({ create: { width: 2480, height: 3508, channels: 3, background: 'black', noise } })
  const sheet = await sharp(Buffer.from(svg))
    .composite([{ input: await grain.png().toBuffer(), blend: 'soft-light' }])
    .jpeg({ quality: 93 })
    .toBuffer()
  const document = await PDFDocument.create()
  for (let size = sheet.length; size < 99.5 * megabyte; size += sheet.length) {
    document.addPage([595, 842]).drawImage(await document.embedJpg(sheet), { width: 595, height: 842 })
  }
  return keep('scans.pdf', await document.save())
}

/** 100 pages as a browser prints them. */
async function chapters(browser: Browser): Promise<string> {
  const page = await browser.newPage()
  const text = '这一段讲的是怎样把文件变成别的文件，以及为什么字体、大小和图片都不能丢。'.repeat(5)
  const chapter = `<h2 style="break-before: page">章节</h2>${`<p>${text}</p>`.repeat(7)}`
  await page.setContent(chapter.repeat(100))
  const pdf = await page.pdf({ format: 'A4' })
  await page.close()
  return keep('chapters.pdf', pdf)
}

/** 500 MB in 5000 files. */
async function archive(): Promise<string> {
  const path = join(folder, 'archive.zip')
  const file = createWriteStream(path)
  const zip = new Zip((_, part) => void file.write(part))
  const content = new Uint8Array(megabyte / 10)
  for (let number = 0; number < 5000; number++) {
    const entry = new ZipPassThrough(`文件夹 ${number % 50}/文件 ${number}.bin`)
    zip.add(entry)
    entry.push(content, true)
  }
  zip.end()
  await new Promise((done) => file.end(done))
  return path
}

interface TextWork extends Work {
  readonly action: string
  /** What the page says at the end. */
  readonly done: string
  readonly limit: number
}

interface FileWork {
  readonly tool: string
  readonly file: string
  /** The button that opens the choice. */
  readonly choose: string
  readonly settings?: Readonly<Record<string, string>>
  /** The button that starts it; without one the choice does. */
  readonly action?: string
  /** What the page says at the end. */
  readonly done: string
  readonly limit: number
}

async function runWithText(page: Page, { action, done }: TextWork): Promise<number> {
  const time = await run(page, action)
  await page.getByText(done).first().waitFor({ timeout: 1000 })
  return time
}

async function runWithFile(page: Page, { file, choose, settings = {}, action, done }: FileWork): Promise<number> {
  // The app fetches the rest of its code first.
  await page.waitForTimeout(1500)
  const opened = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: choose, exact: true }).last().tap()
  const chooser = await opened
  let start = performance.now()
  await chooser.setFiles(file)
  for (const [field, value] of Object.entries(settings)) await page.getByLabel(field, { exact: true }).fill(value)
  if (action) {
    const button = page.getByRole('button', { name: action, exact: true })
    await button.waitFor()
    await fingerRests(page)
    start = performance.now()
    await button.tap()
  }
  await page.getByText(done).first().waitFor()
  return performance.now() - start
}

export async function measuresOfDocuments(browser: Browser, address: string): Promise<Measure[]> {
  const context = await signedIn(browser, address, 'bench-documents')
  const pdf = { choose: '选择 PDF 文件', done: '处理完成，点击「保存结果」', limit: 4000 }
  const scanned = await scans()
  const password = { 设置密码: '1234', 再次输入密码: '1234' }

  const texts: Readonly<Record<string, TextWork>> = {
    'JSON 变 XLSX': {
      tool: 'json-to-excel',
      field: 'JSON 数据',
      text: rows,
      action: '生成 Excel',
      done: 'Excel 工作簿已生成',
      limit: 4000,
    },
    'Markdown 变 DOCX': {
      tool: 'markdown-to-document',
      field: '文档内容',
      text: markdown,
      action: '生成 Word 文档',
      done: 'DOCX 已生成',
      limit: 1500,
    },
  }
  const files: Readonly<Record<string, FileWork>> = {
    'XLSX 变 JSON': {
      tool: 'excel-to-json',
      file: keep('rows.xlsx', jsonToXlsx(rows).file),
      choose: '选择 Excel',
      done: 'Excel 已转换为 JSON',
      limit: 3000,
    },
    'DOCX 变 Markdown': {
      tool: 'word-to-markdown',
      file: keep('text.docx', markdownToDocx(markdown).file),
      choose: '选择 Word 文档',
      done: '转换完成，共',
      limit: 1500,
    },
    '500 MB 的 ZIP 列出内容': {
      tool: 'zip-content-viewer',
      file: await archive(),
      choose: '选择 ZIP 文件',
      done: '处理完成',
      limit: 300,
    },
    '100 MB 扫描件加密': { ...pdf, tool: 'pdf-encrypt', file: scanned, settings: password, action: '开始加密' },
    '100 MB 扫描件压缩': { ...pdf, tool: 'pdf-compress', file: scanned, action: '开始压缩' },
    '100 页 PDF 变 Word': {
      ...pdf,
      tool: 'pdf-word',
      file: await chapters(browser),
      action: '开始转换',
      done: '转换完成，点击「保存 Word 文档」',
    },
  }
  return [
    ...Object.entries(texts).map(([name, work]) => ({
      name,
      limit: work.limit,
      measure: () => onPage(context, work, (page) => runWithText(page, work)),
    })),
    ...Object.entries(files).map(([name, work]) => ({
      name,
      limit: work.limit,
      measure: () => onPage(context, { tool: work.tool }, (page) => runWithFile(page, work)),
    })),
  ]
}
