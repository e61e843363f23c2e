import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import type { Browser, BrowserContext, Page } from 'playwright'
import { signIn } from '../e2e/sign_in'
import { worstFrame } from './worst_frame'

/** 100,000 lines, 5 MB; every fifth line repeats an earlier one. */
const text = Array.from({ length: 100_000 }, (_, line) => {
  const order = line % 80_000
  return ` 第 ${order} 行 客户 A${order % 977} https://a.example/${order}`
}).join('\n')

/** 5 MB of statements without a line break too many. */
const sql = Array.from(
  { length: 33_000 },
  (_, order) =>
    `insert into orders(id,customer,price,created_at) values(${order},'客户 A${order % 977}',${order * 1.25},'2024-05-01');select o.id from orders o where o.id=${order} and price>10;`,
).join('\n')

/** 5 MB as a service would send them. */
const json = JSON.stringify(
  Array.from({ length: 25_000 }, (_, order) => ({
    id: order,
    customer: `客户 A${order % 977}`,
    price: order * 1.25,
    tags: ['新', `t${order % 50}`],
    address: { city: '上海', street: `第 ${order} 号 "路"`, postcode: `2000${order % 90}` },
    link: `https://a.example/${order}`,
    note: null,
  })),
)

export interface Work {
  readonly tool: string
  /** Where the text is pasted. */
  readonly field?: string
  /** Another text than the long one. */
  readonly text?: string
  /** A choice to make first. */
  readonly choice?: string
  /** The button that starts it. Without one it follows the typing. */
  readonly action?: string
  readonly settings?: Readonly<Record<string, string>>
  /** In milliseconds; 300 unless given. */
  readonly limit?: number
}

const count: Work = { tool: 'text-statistics', field: '输入文本' }
const findLinks: Work = { tool: 'url-extractor', field: '来源文本', action: '提取网址' }
const deduplicate: Work = { tool: 'text-deduplicate', field: '待去重文本', action: '按行去重' }
const formatJson: Work = {
  tool: 'json-formatter',
  field: 'JSON 输入',
  text: json,
  action: '格式化并校验',
  limit: 500,
}
const works: Readonly<Record<string, Work>> = {
  统计: count,
  提取链接: findLinks,
  排序: { tool: 'text-sorter', field: '原始文本', action: '开始排序' },
  去重: deduplicate,
  清理: { tool: 'line-cleaner', field: '原始文本', action: '清理文本' },
  替换: {
    tool: 'text-replace',
    field: '原始文本',
    action: '执行替换',
    settings: { 查找: '客户', 替换为: '用户' },
  },
  'JSON 格式化': formatJson,
  'CSV 转 JSON': {
    tool: 'csv-to-json',
    field: 'CSV 内容',
    text: `空,第,序号,单位,称呼,编号,链接\n${text.replaceAll(' ', ',')}`,
    action: '开始转换',
    limit: 500,
  },
  'SQL 美化': { tool: 'sql-formatter', field: 'SQL 内容', text: sql, action: '美化 SQL', limit: 500 },
}

const mebibyte = 1024 * 1024
const encodeFile: Work = { tool: 'file-base64-converter' }
const digestFile: Work = { tool: 'hash-file-checker' }
const decodeFile: Work = {
  tool: 'file-base64-converter',
  choice: 'Base64 转文件',
  field: 'Base64 内容',
  text: Buffer.alloc(20 * mebibyte, 'Tessel').toString('base64'),
  action: '校验并还原',
}

export interface Measure {
  readonly name: string
  readonly limit: number
  /** In milliseconds. */
  measure(): Promise<number>
}

const frame = 17

/** Results are for signed-in users. */
export async function signedIn(browser: Browser, address: string, account = 'bench'): Promise<BrowserContext> {
  const context = await browser.newContext({
    baseURL: address,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
  })
  const page = await context.newPage()
  await page.goto('/#/tool/text-deduplicate')
  await page.getByRole('button', { name: '按行去重' }).click()
  await signIn(page, account)
  await page.getByText('请输入需要去重的文本行').waitFor()
  await page.close()
  return context
}

export async function measuresOfLongTexts(browser: Browser, address: string): Promise<Measure[]> {
  const context = await signedIn(browser, address)

  const worst = (name: string, work: Work, measure: (page: Page) => Promise<number>, limit = frame): Measure => ({
    name: `${name}时最慢的一帧`,
    limit,
    measure: () => onPage(context, work, measure),
  })
  return [
    ...Object.entries(works).map(([name, work]) => ({
      name: `${name}，到看见结果`,
      limit: work.limit ?? 300,
      measure: () => onPage(context, work, (page) => run(page, work.action)),
    })),
    { name: '20 MB 文件变 Base64', limit: 1000, measure: () => onPage(context, encodeFile, runWithFile(20)) },
    { name: '200 MB 文件的 SHA-256', limit: 1500, measure: () => onPage(context, digestFile, runWithFile(200)) },
    {
      name: 'Base64 变回文件',
      limit: 1000,
      measure: () => onPage(context, decodeFile, (page) => run(page, decodeFile.action)),
    },
    worst('边输入边统计', count, worstFrameWhileTyping),
    worst('边输入边提取链接', findLinks, worstFrameWhileTyping),
    worst('长结果出现', deduplicate, (page) => worstFrameWhileShowing(page, deduplicate)),
    worst('JSON 结果出现', formatJson, (page) => worstFrameWhileShowing(page, formatJson), 50),
    worst('滚动长结果', deduplicate, worstFrameWhileScrolling),
  ]
}

/** Opens a tool with the long text pasted into it. */
export async function onPage(
  context: BrowserContext,
  work: Work,
  measure: (page: Page) => Promise<number>,
): Promise<number> {
  const page = await context.newPage()
  await page.goto(`/#/tool/${work.tool}`)
  for (const [field, value] of Object.entries(work.settings ?? {})) await page.getByLabel(field).fill(value)
  if (work.choice) await page.getByText(work.choice).click()
  if (work.field) {
    await page.getByLabel(work.field, { exact: true }).click()
    // Some tools begin with an example.
    await page.keyboard.press('ControlOrMeta+A')
    await page.evaluate((text) => {
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/plain', text)
      const paste = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true })
      document.activeElement?.dispatchEvent(paste)
    }, work.text ?? text)
  }
  if (work.action) await page.waitForTimeout(1500)
  const measured = await measure(page)
  await page.close()
  return measured
}

/** From the tap, or after the paste, until the result is on the page: with the way to the worker and back. */
export async function run(page: Page, action?: string): Promise<number> {
  return page.evaluate(async (action) => {
    const start = performance.now()
    for (const button of document.querySelectorAll('button')) if (button.textContent === action) button.click()
    while (!document.querySelector('[aria-label=处理中]')) await new Promise(requestAnimationFrame)
    while (document.querySelector('[aria-label=处理中]')) await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, action)
}

/** The same for a file of so many megabytes, from its choice on. */
const runWithFile = (size: number) => async (page: Page) => {
  const path = join(mkdtempSync(join(tmpdir(), 'bench-')), 'file.bin')
  writeFileSync(path, Buffer.alloc(size * mebibyte, 'Tessel'))
  const opened = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '选择文件' }).tap()
  const chooser = await opened
  const measured = run(page)
  await chooser.setFiles(path)
  const time = await measured
  rmSync(dirname(path), { recursive: true })
  return time
}

/** Some keys, then a rest in which the result follows, and so on. */
async function worstFrameWhileTyping(page: Page): Promise<number> {
  await page.waitForTimeout(1500)
  const worst = worstFrame(page, 4000)
  for (let round = 0; round < 4; round++) {
    for (const key of 'text') await page.keyboard.press(key, { delay: 100 })
    await page.waitForTimeout(400)
  }
  return worst
}

async function worstFrameWhileShowing(page: Page, { action }: Work): Promise<number> {
  const worst = worstFrame(page, 1500)
  await run(page, action)
  return worst
}

async function worstFrameWhileScrolling(page: Page): Promise<number> {
  await run(page, deduplicate.action)
  await page.waitForTimeout(500)
  const worst = worstFrame(page, 2000)
  await page.getByLabel('去重结果', { exact: true }).evaluate(async (result) => {
    for (let frame = 0; frame < 110; frame++) {
      result.parentElement?.scrollBy(0, 60)
      await new Promise(requestAnimationFrame)
    }
  })
  return worst
}
