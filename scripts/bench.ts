// Prints what the app promises about its speed, measured on the built app: its pages as a phone with a processor at a
// quarter of this machine's speed sees them, long texts at full speed. `npm run bench -- 视频 文档` measures these groups.
import { type Browser, chromium } from 'playwright'
import { measuresOfDocuments } from './bench_documents'
import { measuresOfMedia } from './bench_media'
import { measuresOfPictures } from './bench_pictures'
import { measuresOfScans } from './bench_scans'
import { measureFirstTool, measureSearch, measureStart, type Start, usedPhone } from './bench_start'
import { type Measure, measuresOfLongTexts } from './bench_texts'
import { findChromium } from './find_chromium.js'
import { serveBuiltApp } from './serve_built_app'
import { SlowPhone } from './slow_phone'

function middle(numbers: readonly number[]): number {
  return Math.round([...numbers].sort((a, b) => a - b)[numbers.length >> 1] ?? 0)
}

async function median(measure: () => Promise<number>): Promise<string> {
  return `${middle([await measure(), await measure(), await measure()])} ms`
}

/** Measures with a phone of its own. */
async function on<Result>(
  phone: Promise<SlowPhone>,
  measure: (phone: SlowPhone, address: string) => Promise<Result>,
  path = '',
): Promise<Result> {
  const made = await phone
  const result = await measure(made, `${address}${path}`)
  await made.discard()
  return result
}

async function starts(path: string, phone: () => Promise<SlowPhone>): Promise<(part: keyof Start) => number> {
  const all = [
    await on(phone(), measureStart, path),
    await on(phone(), measureStart, path),
    await on(phone(), measureStart, path),
  ]
  return (part) => middle(all.map((start) => start[part]))
}

const { address, stop } = await serveBuiltApp()
const browser = await chromium.launch({ executablePath: findChromium() })

async function printStarts(): Promise<void> {
  const somebodyNew = () => SlowPhone.make(browser)
  const knownUser = () => usedPhone(browser, address)
  const tool = '/#/tool/text-deduplicate'
  const [home, homeAgain] = [await starts('/', somebodyNew), await starts('/', knownUser)]
  const [toolPage, toolPageAgain] = [await starts(tool, somebodyNew), await starts(tool, knownUser)]
  const keys = [
    ...(await on(somebodyNew(), measureSearch)),
    ...(await on(somebodyNew(), measureSearch)),
    ...(await on(somebodyNew(), measureSearch)),
  ]

  const row = (name: string, first: unknown, again: unknown, goal: string) =>
    console.log(`${name.padEnd(14, '\u3000')}${String(first).padEnd(12)}${String(again).padEnd(12)}${goal}`)
  row('', '首次', '再次', '目标')
  row('首页出现内容，ms', home('content'), homeAgain('content'), '600')
  row('首页安静下来，ms', home('quiet'), homeAgain('quiet'), '1000')
  row(
    '传输（脚本），KB',
    ...([home, homeAgain].map((of) => `${of('kilobytes')} (${of('scriptKilobytes')})`) as [string, string]),
    '250 (200)',
  )
  row('按地址打开工具，ms', toolPage('quiet'), toolPageAgain('quiet'), '1000')
  row('搜索停键后出结果，ms', `${middle(keys)} (${Math.round(Math.max(...keys))})`, '', '16 (33)')
  row('从首页打开工具，ms', await median(() => on(somebodyNew(), measureFirstTool)), '', '')
}

/** Of what needs no slower processor. */
type Measures = (browser: Browser, address: string) => readonly Measure[] | Promise<readonly Measure[]>
const groups: Readonly<Record<string, Measures>> = {
  '十万行、5 MB 的文本': measuresOfLongTexts,
  '1200 万像素的文档照片': measuresOfScans,
  '1200 万像素的照片和画出来的图': measuresOfPictures,
  '视频（上限随本机的 FFmpeg）': measuresOfMedia,
  '文档：十万行、1 MB 的 Markdown、100 MB 的 PDF': measuresOfDocuments,
}
const wanted = process.argv.slice(2)
const isWanted = (group: string) => wanted.length === 0 || wanted.some((part) => group.includes(part))

if (isWanted('首页')) await printStarts()
for (const [group, measures] of Object.entries(groups).filter(([group]) => isWanted(group))) {
  console.log(`\n${group}，不降速：`)
  for (const { name, limit, measure } of await measures(browser, address)) {
    const time = await median(measure).catch((error: Error) => `没有量成：${error.message.split('\n')[0]}`)
    console.log(`${name.padEnd(16, '\u3000')}${time}，上限 ${limit} ms`)
  }
}

await browser.close()
stop()
process.exit()
