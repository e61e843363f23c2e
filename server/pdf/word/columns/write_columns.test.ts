import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { Backdrop } from '../backdrops/backdrop'
import type { SeenPage } from '../page_content'
import { withGrounds } from '../panels/panels'
import { writeWord } from '../write_word'
import { withPainted } from './cards'

const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const picture = (x: number, y: number) => ({ type: 'png' as const, data: Buffer.of(x), x, y, width: 60, height: 60 })

const nothing = { rules: [], grounds: [], others: [], rounded: [] }

async function wordOf(...pages: Partial<SeenPage>[]): Promise<string> {
  const whole = pages.map((page) => ({ width: 500, height: 700, words: [], pictures: [], ...page }))
  const parts = unzipSync(await writeWord(whole))
  return strFromU8(parts['word/document.xml'] ?? new Uint8Array())
}

test('a seal stays over the signature that stands beside another picture', async () => {
  const words = [word('扫码查看报告', 50, 180), word('清水物业服务中心', 300, 125), word('二〇二六年四月', 300, 145)]
  const withSeal = (y: number) => wordOf({ words, pictures: [picture(50, 100), picture(320, y)] })
  const xml = await withSeal(100)
  expect(xml.match(/<wp:inline /g)).toHaveLength(1)
  expect(xml).toMatch(/<w:tc>.*<wp:anchor .*relativeFrom="paragraph".*清水物业服务中心/)
  // A cell would keep it below its upper end.
  expect(await withSeal(90)).toMatch(/<wp:anchor .*relativeFrom="paragraph".*<w:tc>.*清水物业服务中心/)
})

test('pictures side by side keep the room between them, and their line where one reaches over the margin', async () => {
  const xml = await wordOf({
    words: [word('用量角器量出下面各个角的度数再填空', 50, 80)],
    pictures: [picture(50, 100), picture(200, 100)],
  })
  expect(xml).toMatch(/<w:tab w:val="left" w:pos="3000"\/>.*<wp:inline .*<w:tab\/>.*<wp:inline /)
  const words = [word('用'.repeat(40), 50, 80)]
  const wide = await wordOf({ words, pictures: [picture(50, 100), picture(400, 100)] })
  expect([...wide.matchAll(/wp:extent cx="(\d+)"/g)].map(([, width]) => Number(width) / 12700)).toEqual([60, 55])
})

test('the ground of a column covers no portrait that the backdrop shows there', async () => {
  const side = { left: 0, top: 0, right: 150, bottom: 700, ground: '224455' }
  const words = [
    ...['姓名李雷', '电话一二三'].map((text, at) => word(text, 30, 200 + 20 * at)),
    ...['工作经历如下', '工程师三年'].map((text, at) => word(text, 200, 200 + 20 * at)),
  ]
  const backdrop = (portrait: string): Backdrop => ({
    ...{ pictures: [], key: '', grounds: [{ ...side, colour: side.ground }] },
    colourAt: (x, y) => (Math.hypot(x - 75, y - 80) < 30 ? portrait : side.ground),
  })
  const shown = (portrait: string) => wordOf({ words, cards: withPainted([side], backdrop(portrait)) })
  expect(await shown(side.ground)).toContain('w:fill="224455"')
  expect(await shown('ffcc99')).not.toContain('w:fill="224455"')
})

test('a box has the line that each of its sides had, and a bar beside a heading lies within its column', async () => {
  const thick = { thickness: 2, colour: 'e07a1f' }
  const boxes = [40, 250].map((left) => ({ left, top: 180, right: left + 180, bottom: 230, frame: { top: thick } }))
  const figures = [50, 260].flatMap((x) => [word('营业额', x, 200), word('12345', x, 215)])
  const xml = await wordOf({ words: figures, cards: boxes })
  expect(xml.match(/<w:tcBorders>.*?<\/w:tcBorders>/g)).toEqual(
    boxes.map(() => '<w:tcBorders><w:top w:val="single" w:color="e07a1f" w:sz="16"/></w:tcBorders>'),
  )
  const texts = ['电话一二三', '邮箱一二三', '现居武汉市'].map((text, at) => word(text, 30, 200 + 20 * at))
  const others = ['先后在急诊轮转', '工程师三年', '护理学本科'].map((text, at) => word(text, 200, 220 + 20 * at))
  const bar = { isLevel: false, at: 201, from: 190, to: 203, thickness: 3, colour: 'e07a1f' }
  const { words } = withGrounds([...texts, word('工作经历', 212, 200), ...others], { ...nothing, rules: [bar] })
  const [, room, indent] = /w:sz="24" w:space="(\d+)".*?w:left="(\d+)"/.exec(await wordOf({ words })) ?? []
  expect(20 * (Number(room) + 3)).toBeLessThanOrEqual(Number(indent))
})

test('a text in two columns keeps them on its last page, where it fills the first one alone', async () => {
  const column = (x: number) =>
    Array.from({ length: 12 }, (_, at) => word('这一行文字写满了整整一栏再没有空处', x, 100 + 15 * at))
  const footer = word('2', 245, 680)
  const xml = await wordOf({ words: [...column(50), ...column(270)] }, { words: [...column(50), footer] })
  expect(xml.match(/<w:cols [^>]*w:num="2"/g)).toHaveLength(2)
})

test('columns keep the room between them where some lines run out over their end', async () => {
  const column = (x: number) =>
    Array.from({ length: 12 }, (_, at) => {
      const line = word('这一行文字写满了整整一栏再没有空处', x, 100 + 15 * at)
      return at % 8 === 0 ? { ...line, width: line.width + 3 } : line
    })
  const xml = await wordOf({ words: [...column(50), ...column(240)] })
  expect(Number(/w:space="(\d+)"/.exec(xml)?.[1])).toBeGreaterThan(20 * 15)
  expect(xml).not.toContain('w:right="-')
})

test('boxes to write in keep their room on a full page', async () => {
  const places = Array.from({ length: 38 }, (_, at) => 60 + 15 * at + (at > 5 ? 70 : 0))
  const words = places.map((y, at) => word(`第${at}条：见附件`, 50, y))
  const xml = await wordOf({ words, remains: [{ ...picture(50, 140), colour: '000000' }] })
  const rooms = [...xml.matchAll(/w:before="(\d+)"/g)].map(([, room]) => Number(room))
  expect(Math.max(...rooms)).toBeGreaterThan(20 * 50)
})

test('the room above a footer gives way before the texts of a full page do', async () => {
  const lines = Array.from({ length: 30 }, (_, at) => word(`第${at}条：见附件`, 50, 80 + 16 * at))
  const xml = await wordOf({ words: [...lines, word('第 1 页', 230, 680)] })
  const heights = [...xml.matchAll(/w:line="(\d+)"/g)].map(([, height]) => Number(height))
  expect(Math.min(...heights)).toBeGreaterThanOrEqual(280)
})

test('a line in a band at the end of a full page stays in this', async () => {
  const lines = Array.from({ length: 38 }, (_, at) => ({
    ...word(`第${at}条：见附件`, 50, 60 + 15 * at),
    ground: 'ffeedd',
  }))
  const before = async (ground: string) => {
    const xml = await wordOf({ words: [...lines, { ...word('订餐电话', 230, 690), ground }] })
    return Number(/.*w:before="(\d+)"/.exec(xml)?.[1])
  }
  expect(await before('881111')).toBeGreaterThan((await before('ffeedd')) + 100)
})
