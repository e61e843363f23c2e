const digits = '零一二三四五六七八九'
const places = ['', '十', '百', '千']

type Rule = readonly [written: RegExp, say: (...found: string[]) => string]

/** What is more special comes first; the last rule takes every number that is left. */
const rules: readonly Rule[] = [
  [/℃|°C/g, () => '摄氏度'],
  // 2026-12-31
  [
    /(?<!\d)(\d{4})([-/.])(\d{1,2})\2(\d{1,2})(?!\d)/g,
    (_, year = '', _mark, month = '', day = '') => `${singly(year)}年${counted(month)}月${counted(day)}日`,
  ],
  [/(?<!\d)(?:\+?86[- ]?)?1[3-9]\d([- ]?)\d{4}\1\d{4}(?!\d)/g, phoneNumber],
  [/(?<!\d)(?:0\d{2,3}[- ]\d{7,8}|[48]00([- ]?)\d{3}\1\d{4})(?!\d)/g, phoneNumber],
  [/(?<=(?:电话|手机|热线|拨打|号码|验证码|尾号)[^\d，。；]{0,3})\d{3,}(?![\d.])/g, phoneNumber],
  // From one number to another, with what they count behind.
  [/(?<=\d%?)[-–—~～](?=\d[\d.]*[%:\p{Script=Han}])/gu, () => '到'],
  // Years, but not as many years as that.
  [/(?<!\d)(?:1[1-9]|20)\d\d(?=年(?!前|后|来)|[至到](?:1[1-9]|20)\d\d年)/g, singly],
  [/(?<![\d:：])([01]?\d|2[0-4])[:：]([0-5]\d)(?:[:：]([0-5]\d))?(?![\d:：])/g, (_, ...time) => timeOf(time)],
  [/(?<![\d第.])2(?=[个位只条张本次天年周种件杯斤倍元块分秒小])(?!分之|年级)/g, () => '两'],
  [
    /((?<![\dA-Za-z)）])[-−－])?(\d{1,3}(?:,\d{3})+(?!\d)|\d+)((?:\.\d+)*)([%‰])?/g,
    (_, minus, whole = '', parts = '', share) =>
      [
        minus && '负',
        share && (share === '%' ? '百分之' : '千分之'),
        counted(whole.replaceAll(',', '')),
        singly(parts).replaceAll('.', '点'),
      ]
        .filter(Boolean)
        .join(''),
  ],
]

/** Writes numbers as they are said in Chinese: voices leave out a minus, or read 10000 digit by digit. */
export function withSpokenNumbers(sentence: string): string {
  const isForeign = /\p{L}/u.test(sentence) && !/\p{Script=Han}/u.test(sentence)
  return isForeign ? sentence : rules.reduce((text, [written, say]) => text.replace(written, say), sentence)
}

/** Digit by digit, as years are said. */
function singly(number: string): string {
  return number.replace(/\d/g, (digit) => digits.charAt(Number(digit)))
}

/** On the phone a one is said so that nobody takes it for a seven. */
function phoneNumber(number: string): string {
  return singly(number.replace(/[- +]/g, '')).replaceAll('一', '幺')
}

function timeOf([hour = '', minute = '', second]: readonly (string | undefined)[]): string {
  const two = (number: string) => (number.startsWith('0') ? singly(number) : counted(number))
  const hours = Number(hour) === 2 ? '两' : counted(String(Number(hour)))
  const minutes = minute === '00' && !second ? '' : `${two(minute)}分`
  return `${hours}点${minutes}${second ? `${two(second)}秒` : ''}`
}

/** With 万 and 亿. What begins with a zero, or is longer than any amount, is a name and said digit by digit. */
function counted(number: string): string {
  if (/^0\d/.test(number) && number.length > 2) return singly(number)
  const amount = number.replace(/^0(?=\d)/, '')
  if (amount.length > 16) return singly(amount)
  if (amount === '0') return '零'
  let said = ''
  for (let at = 0; at < amount.length; at++) {
    const place = amount.length - 1 - at
    const digit = Number(amount[at])
    if (digit > 0) said += (amount[at - 1] === '0' ? '零' : '') + digits.charAt(digit) + places[place % 4]
    const isGroup = Number(amount.slice(Math.max(0, at - 3), at + 1)) > 0
    if (place === 8) said += '亿'
    else if (place % 8 === 4 && isGroup) said += '万'
  }
  return said.replace(/^一十/, '十').replace(/^二(?=[千万亿])/, '两')
}
