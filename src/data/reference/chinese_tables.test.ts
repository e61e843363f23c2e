import { expect, test } from 'vitest'
import { convert } from '@/domain/services/text/chinese_conversion_tools'
import { chineseTables } from './chinese_tables'

const toTraditional = (text: string) => convert(text, chineseTables.simplifiedToTraditional)
const toSimplified = (text: string) => convert(text, chineseTables.traditionalToSimplified)

test('words win over single characters', () => {
  expect(toTraditional('头发 理发 发现 干部 里面 着急 龙须面 皇后')).toBe('頭髮 理髮 發現 幹部 裡面 著急 龍鬚麵 皇后')
  expect(toSimplified('頭髮 乾淨 乾隆 乾坤 一目瞭然 鐘錶 著名 看著')).toBe(
    '头发 干净 乾隆 乾坤 一目了然 钟表 著名 看着',
  )
})

test('forms that Hong Kong writes, and 著 for 着, become simplified', () => {
  expect(toSimplified('寫著名字 著名畫家 衞生')).toBe('写着名字 著名画家 卫生')
})

test('著 stays with authors and their books', () => {
  expect(toSimplified('白先勇著《臺北人》。他著有《孽子》，我看著《紅樓夢》（曹雪芹著）。')).toBe(
    '白先勇著《台北人》。他著有《孽子》，我看着《红楼梦》（曹雪芹著）。',
  )
})

test('characters beyond the first plane are converted, and what is unknown stays', () => {
  expect(toTraditional('\u{201b2}裏')).toBe('儣裡')
  expect(toSimplified('\u{205e3}')).toBe('㓆')
  const others = 'Abc 123，。！\r\nかな😀\ud83d'
  expect(toTraditional(others)).toBe(others)
  expect(toSimplified(others)).toBe(others)
  expect(toTraditional('')).toBe('')
})

// Each sentence holds a phrase that stands across the border of two words, or a character with several forms.
test.each([
  [
    '我只有一只猫，这只猫只会在周末出来，别的时候只是躲在沙发下面。',
    '我只有一隻貓，這隻貓只會在週末出來，別的時候只是躲在沙發下面。',
  ],
  [
    '有关系统的日志表和电子表格，请先了解控制方法，并发送给制造部门。',
    '有關系統的日誌表和電子表格，請先瞭解控制方法，並發送給製造部門。',
  ],
  ['三天后，皇后站在宫殿后面，后来干部们把仓库打扫干净了。', '三天後，皇后站在宮殿後面，後來幹部們把倉庫打掃乾淨了。'],
  [
    '经理发现歌手表演时，中心系统合并了数据，大家具体说说。他一出现，头发现在就乱了。',
    '經理發現歌手表演時，中心系統合併了數據，大家具體說說。他一出現，頭髮現在就亂了。',
  ],
  [
    '台湾有五千年历史。范志松和于老师松开手，松树下放着面条和面包，一方面很便宜。',
    '臺灣有五千年歷史。范志松和于老師鬆開手，松樹下放著麵條和麵包，一方面很便宜。',
  ],
  [
    '市长说明了发展计划，会议决定制定新制度，复杂的问题得到了答复。',
    '市長說明了發展計劃，會議決定制定新制度，複雜的問題得到了答覆。',
  ],
  [
    '院子里有只猫，以此为主干的路对面粉刷了。我最多只能买只烤鸭，不准洗发现金。',
    '院子裡有隻貓，以此為主幹的路對面粉刷了。我最多只能買隻烤鴨，不准洗發現金。',
  ],
  ['于总，余华和于谦来了；由于谦虚，其余的人没说话。', '于總，余華和于謙來了；由於謙虛，其餘的人沒說話。'],
  ['朴先生很朴素。', '朴先生很樸素。'],
  ['编辑书签后，折旧表和微调表格型股票图不再显示。', '編輯書籤後，折舊表和微調表格型股票圖不再顯示。'],
])('%s', (simplified, traditional) => {
  expect(toTraditional(simplified)).toBe(traditional)
  expect(toSimplified(traditional)).toBe(simplified)
})
