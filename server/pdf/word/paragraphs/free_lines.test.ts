import { expect, test } from 'vitest'
import { paragraphsIn, paragraphsOf } from './paragraphs'

const pageWidth = 600

test.each([
  ['an address', ['收件人：陈静', '江苏省苏州市工业园区星湖街328号创意产业园', '5号楼302室'], 3],
  ['a poem', ['长亭外，古道边，芳草碧连天。', '晚风拂柳笛声残，夕阳山外山。', '天之涯，地之角，知交半零落。'], 3],
  [
    'sentences of one length',
    ['第四季度销售额创历史新高，主要来自新品。', '原材料价格较年初下降百分之六，毛利回升。'],
    2,
  ],
  ['a question with a line to write on', ['1. 小红把教室打扫干净了（改成“被”字句）', '_'.repeat(50)], 2],
  [
    'a narrow text',
    ['第四季度销售额创历史新高，主要得益于新', '产品的推出以及海外市场的拓展，东南亚的', '订单翻了一番。'],
    1,
  ],
])('%s that ends before its column does', (_, texts, count) => {
  const words = texts.map((text, at) => ({
    text,
    x: 50,
    y: 100 + 16 * at,
    width: 10 * text.length,
    size: 10,
    font: '',
  }))
  const lines = words.map((part) => ({
    words: [part] as const,
    left: part.x,
    right: part.x + part.width,
    y: part.y,
    size: 10,
  }))
  expect(paragraphsIn(lines, { pageWidth })).toHaveLength(count)
})

test('a text with wide room between its lines flows, a little more room after a sentence ends a paragraph', () => {
  const read = (...ys: number[]) => {
    const text = '爷爷说钓鱼最要紧的是耐心，明天再来。'
    return paragraphsOf(ys.map((y) => ({ text, x: 50, y, width: 180, size: 10, font: '' }))).map(
      ({ lines }) => lines.length,
    )
  }
  expect(read(100, 125, 150, 175)).toEqual([4])
  expect(read(100, 116, 132, 151, 167)).toEqual([3, 2])
})
