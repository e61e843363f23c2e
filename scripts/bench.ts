// Prints what the app promises about its speed, measured on the built app: its pages as a phone with a processor at a
// quarter of this machine's speed sees them, long texts at full speed.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { chromium, type Page } from 'playwright'
import { measuresOfScans } from './bench_scans'
import { type Measure, measuresOfLongTexts } from './bench_texts'
import { findChromium } from './find_chromium.js'
import { serveBuiltApp } from './serve_built_app'
import { worstFrame } from './worst_frame'

const slowdown = 4

/** The scripts that the page loads before it shows anything: those that index.html names and what they import. */
function firstPageBytes(): number {
  const named = [...readFileSync('dist/index.html', 'utf8').matchAll(/(?:src|href)="\.?\/(built\/[^"]+\.js)"/g)]
  return named.reduce((sum, [, file = '']) => sum + gzipSync(readFileSync(join('dist', file))).length, 0)
}

async function openSlowly(address: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await page.goto(address)
  return page
}

async function firstContent(address: string): Promise<number> {
  const page = await openSlowly(address)
  await page.getByText('最近上新').waitFor()
  const time = await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0)
  await page.context().close()
  return time
}

async function firstTool(address: string): Promise<number> {
  const page = await openSlowly(address)
  await page.getByText('最近上新').waitFor()
  await page.waitForTimeout(2000)
  const time = await page.evaluate(async () => {
    const start = performance.now()
    location.hash = '/tool/text-deduplicate'
    while (!document.body.textContent.includes('待去重文本')) await new Promise(requestAnimationFrame)
    return performance.now() - start
  })
  await page.context().close()
  return time
}

async function worstFrameWhileTyping(address: string): Promise<number> {
  const page = await openSlowly(`${address}/#/search`)
  const field = page.getByRole('searchbox')
  await field.click()
  const frames = worstFrame(page, 3000)
  for (const key of 'json') await field.press(key, { delay: 120 })
  for (let index = 0; index < 4; index++) await field.press('Backspace', { delay: 120 })
  const worst = await frames
  await page.context().close()
  return worst
}

async function median(measure: () => Promise<number>): Promise<string> {
  const times = [await measure(), await measure(), await measure()].sort((a, b) => a - b)
  return `${Math.round(times[1] ?? 0)} ms`
}

const { address, stop } = await serveBuiltApp()
const browser = await chromium.launch({ executablePath: findChromium() })

console.log(`首页脚本（压缩后）      ${Math.round(firstPageBytes() / 1024)} KB，上限 200 KB`)
console.log(`首页出现内容            ${await median(() => firstContent(address))}，上限 1500 ms`)
console.log(`打开第一个工具          ${await median(() => firstTool(address))}`)
console.log(`搜索输入时最慢的一帧    ${await median(() => worstFrameWhileTyping(address))}`)

async function print(title: string, measures: readonly Measure[]): Promise<void> {
  console.log(`\n${title}，不降速：`)
  for (const { name, limit, measure } of measures) {
    console.log(`${name.padEnd(16, '\u3000')}${await median(measure)}，上限 ${limit} ms`)
  }
}

await print('十万行、5 MB 的文本', await measuresOfLongTexts(browser, address))
await print('1200 万像素的文档照片', await measuresOfScans(browser, address))

await browser.close()
stop()
