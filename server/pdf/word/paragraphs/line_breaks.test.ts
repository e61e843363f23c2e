import { expect, test } from 'vitest'
import type { Words } from '../words'
import { cutsWord } from './cut_words'
import { linesOf } from './lines_of_words'
import { paragraphsIn, paragraphsOf } from './paragraphs'

/** Lines of a column that is 200 points wide, each with its text, and what else is known of it. */
function paragraphs(...lines: (readonly [text: string, more?: Partial<Words>])[]): number {
  const words = lines.map(([text, more], at) => {
    return { text, x: 50, y: 100 + 15 * at, width: 10 * text.length, size: 10, font: '', ...more }
  })
  return paragraphsOf(words).length
}

test('a word that ends in the next line tells that its line was full', () => {
  expect([cutsWord('进行问卷调', '查，并访谈'), cutsWord('高级工程师', '项目经理'), cutsWord('2025', '2026')]).toEqual([
    true,
    false,
    false,
  ])
  expect(paragraphs(['密封保存，每天服用三次。对本品过敏者禁'], ['用。'])).toBe(1)
})

test('a number in the midst of a sentence is no mark of a list', () => {
  expect(paragraphs(['其余都需要到邻村或者镇上，单程平均是'], ['3.4千米，其中老人最多。'])).toBe(1)
  expect(paragraphs(['其余都需要到邻村或者镇上，土壤的酸度为'], ['7.3。'])).toBe(1)
  expect(paragraphs(['其余都需要到邻村或者镇上，每块地产量达'], ['31.4 kg，每年两季。'])).toBe(1)
  expect(paragraphs(['其余都需要到邻村或者镇上，单程平均。'], ['3. 老人最多。'])).toBe(2)
})

test('a year in brackets, a dash and the rest of a blank go on where a line was full', () => {
  expect(paragraphs(['两室一厅，建筑面积六十八平方米，证号为浙'], ['（2017）宁波市第 0184523 号。'])).toBe(1)
  expect(paragraphs(['阳台朝西，种什么花好？我的回答总是同一个'], ['——万寿菊。'])).toBe(1)
  expect(paragraphs(['瓶外出汗是水蒸气遇冷形成的，此过程要＿＿'], ['＿＿热。'])).toBe(1)
})

test('entries in a narrow column stay apart, a sentence goes on there', () => {
  expect(paragraphs(['公众号、小红书、抖音运营'], ['剪映、Canva'])).toBe(2)
  const read = (...texts: string[]) => {
    const words = texts.map((text, at) => {
      return { text, x: 50, y: 100 + 15 * at, width: 10 * text.length, size: 10, font: '' }
    })
    return paragraphsIn(linesOf(words), { end: 240 }).length
  }
  expect(read('原是村里的制茶老屋，由主人夫', '妇改造。木梁都保留了下来，新', '窗正对着一片茶园。')).toBe(1)
})

test('the blank before a word that had no room needed some too', () => {
  const lines = [
    ['比 3 月多，单日最多卖出了 1,260', { width: 178 }],
    ['杯，带动营业额创去年以来的新高，增长两成'],
  ] as const
  expect(paragraphs(...lines)).toBe(1)
})

test('where a document tells its paragraphs, these hold', () => {
  const [paragraph, other] = [{}, {}]
  const read = (one: Words['origin'], next: Words['origin']) =>
    paragraphs(['厨余垃圾可以堆肥，没有异味的三个关键', { origin: one }], ['四月播种的蔬菜', { origin: next }])
  expect(read({ piece: paragraph, paragraph }, { piece: paragraph, paragraph })).toBe(1)
  expect(read({ piece: paragraph, paragraph }, { piece: other, paragraph: other })).toBe(2)
  // The questions of an exercise that was written in one go.
  const origin = { piece: paragraph, paragraph }
  expect(paragraphs(['11. 一辆汽车行驶的路程是＿＿千米。', { origin }], ['12. 声音在水中', { origin }])).toBe(2)
  expect(
    paragraphs(['从四十五米高处释放小球，求：', { origin }], ['（1）小球落地的时间，（2）落地的速度', { origin }]),
  ).toBe(2)
  // A name in the middle above an address.
  expect(paragraphs(['周子涵', { x: 75, origin }], ['江城大学软件学院', { origin }])).toBe(2)
  // Links below each other.
  expect(read({ piece: {}, paragraph }, { piece: {}, paragraph })).toBe(2)
})

test('who speaks is no entry of a letter', () => {
  const first = ['我摸遍口袋，只有两毛钱和一张车票。', { x: 70, width: 180 }] as const
  expect(paragraphs(first, ['老冯摆手：“这把伞，早就付过钱了。”'])).toBe(1)
  expect(paragraphs(first, ['联系电话：0566-5028'])).toBe(2)
})

test('labels, numbers to call and addresses to write to stay apart, however narrow their column', () => {
  expect(paragraphs(['电话：182 8036 7795', { width: 110 }], ['suwanning97@163.com', { width: 115 }])).toBe(2)
  expect(paragraphs(['suwanning97@163.com', { width: 115 }], ['杭州市拱墅区'])).toBe(2)
  expect(paragraphs(['发票号码：'], ['开票日期：'])).toBe(2)
})

test('who signed and when stay apart', () => {
  expect(paragraphs(['唐山冀东恒瑞陶瓷有限公司'], ['二〇二六年一月二十日', { x: 60 }])).toBe(2)
})

test('amounts below each other are entries of a list', () => {
  const title = ['昨天放在窗台上的两个杯子里：'] as const
  expect(paragraphs(title, ['敞口的杯子里面一共少了 9 毫升'], ['盖保鲜膜的杯子里少了 0 毫升'])).toBe(3)
})

test('what opens stands with the character behind it', () => {
  const lines = [
    ['在这次全县小学语文青年教师教学比赛中的那'],
    ['一节课里，你执教的一篇课文是', { width: 183 }],
  ] as const
  expect(paragraphs(...lines, ['《桂花雨》。'])).toBe(1)
})

test('a list within a text goes on where its line was full', () => {
  const lines = [
    ['有下列情形的可以解除合同：（一）拖欠租金；', { x: 70, width: 190 }],
    ['（二）转租房屋；（三）未按约定交付房屋的'],
  ] as const
  expect(paragraphs(...lines)).toBe(1)
  expect(paragraphs(['（一）擅自改变房屋用途，或者拖欠租金的；'], ['（二）转租房屋；（三）未按约定交付房屋的'])).toBe(2)
})

test('a quotation stands with the word that leads to it', () => {
  const lines = [['硌着脚心，又凉又痒，嘴里数', { width: 160 }], ['着：“一，二，一，二。”踩到菜汁渗出来，']] as const
  expect(paragraphs(...lines, ['没过脚背，就再铺一层菜，最后她搬来一块青'], ['石压在上面。'])).toBe(1)
})

test('the next paragraph may begin further in than the last one ends', () => {
  const lines = [['二、编制迁移工程预算，费用由我局承', { x: 70 }], ['担；']] as const
  expect(
    paragraphs(...lines, ['三、安排专人配合，保障居民正常用电。', { x: 70 }], ['专此函达，请予支持。', { x: 70 }]),
  ).toBe(3)
})

test('rows of words to complete stay apart', () => {
  expect(paragraphs(['场（　　　　）园（　　　　）'], ['扬（　　　　）圆（　　　　）'])).toBe(2)
})

test('lines to write on stay apart', () => {
  expect(paragraphs(['＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿'], ['＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿＿'])).toBe(2)
})

test('short lines in the middle of a card stay apart, a sentence goes on', () => {
  const read = (...texts: string[]) => {
    const words = texts.map((text, at) => {
      return { text, x: 100 - 5 * text.length, y: 100 + 12 * at, width: 10 * text.length, size: 10, font: '' }
    })
    return paragraphsIn(linesOf(words), { end: 135 }).length
  }
  expect(read('看不见、摸不着', '飘散在空气中')).toBe(2)
  expect(read('气态', '没有固定的形状', '看不见，摸不着')).toBe(3)
  expect(read('看不见，它已飘', '散在空气中。')).toBe(1)
})

test('the lines of a title that stands in the middle beside a picture end where their author wants it', () => {
  const words = ['指导教师', '李明华'].map((text, at) => {
    return { text, x: 300 - 5 * text.length, y: 100 + 12 * at, width: 10 * text.length, size: 10, font: '' }
  })
  // The picture begins further on the left than all texts.
  const read = (text: string) => {
    const [first, ...others] = words
    const longer = { ...first, text, x: 300 - 5 * text.length, width: 10 * text.length } as Words
    return paragraphsIn(linesOf([longer, ...others]), { texts: { left: 50, right: 450 } }).length
  }
  expect(read('指导教师与论文答辩委员会主席')).toBe(2)
})

test('a paragraph goes on where the room before it is less than that between its lines', () => {
  const first = ['在全市中小学生朗诵比赛中表现优秀，荣', { x: 70, y: 114 }] as const
  expect(paragraphs(['郭子涵同学：'], first, ['获小学组一等奖。特发此证，以资鼓励。', { y: 133 }])).toBe(2)
})
