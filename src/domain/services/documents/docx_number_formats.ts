const digits = '〇一二三四五六七八九'
const legalDigits = '零壹贰叁肆伍陆柒捌玖'

/** "一百零五" */
function counted(number: number, [zero = '', ...ones]: string, units = ['', '十', '百', '千', '万']): string {
  const written = String(number)
  let text = ''
  for (const [at, digit] of [...written].entries()) {
    if (digit === '0') continue
    if (written[at - 1] === '0') text += zero
    text += (ones[Number(digit) - 1] ?? '') + units[written.length - 1 - at]
  }
  return text
}

const inChinese = (number: number) => counted(number, '零一二三四五六七八九').replace(/^一十/, '十')
const digitByDigit = (number: number) => String(number).replace(/\d/g, (digit) => digits.charAt(Number(digit)))
const legal = (number: number) => counted(number, legalDigits, ['', '拾', '佰', '仟', '万'])

const romanDigits = Object.entries({
  M: 1000,
  CM: 900,
  D: 500,
  CD: 400,
  C: 100,
  XC: 90,
  L: 50,
  XL: 40,
  X: 10,
  IX: 9,
  V: 5,
  IV: 4,
  I: 1,
})

function roman(number: number): string {
  let rest = number
  let text = ''
  for (const [sign, value] of romanDigits) {
    text += sign.repeat(Math.floor(rest / value))
    rest %= value
  }
  return text
}

/** Word has AA, BB and CC behind Z. */
const letter = (number: number) => String.fromCharCode(65 + ((number - 1) % 26)).repeat(Math.ceil(number / 26))

/** One sign for each number; behind the last one come digits. */
const oneOf = (signs: string) => (number: number) => signs[number - 1] ?? String(number)
/** The same for signs that stand in Unicode one behind the other. */
const from = (first: string, count: number) =>
  oneOf(String.fromCharCode(...Array.from({ length: count }, (_, at) => first.charCodeAt(0) + at)))

const circled = from('①', 20)

/** By their names in Word's files. All others are shown in digits. */
const formats: Readonly<Record<string, (number: number) => string>> = {
  decimalZero: (number) => String(number).padStart(2, '0'),
  decimalFullWidth: (number) => String(number).replace(/\d/g, (digit) => String.fromCharCode(0xff10 + Number(digit))),
  decimalEnclosedCircle: circled,
  decimalEnclosedCircleChinese: circled,
  decimalEnclosedParen: from('⑴', 20),
  decimalEnclosedFullstop: from('⒈', 20),
  upperRoman: roman,
  lowerRoman: (number) => roman(number).toLowerCase(),
  upperLetter: letter,
  lowerLetter: (number) => letter(number).toLowerCase(),
  chineseCounting: inChinese,
  chineseCountingThousand: inChinese,
  taiwaneseCounting: inChinese,
  taiwaneseCountingThousand: inChinese,
  japaneseCounting: inChinese,
  ideographDigital: digitByDigit,
  taiwaneseDigital: digitByDigit,
  japaneseDigitalTenThousand: digitByDigit,
  chineseLegalSimplified: legal,
  ideographTraditional: oneOf('甲乙丙丁戊己庚辛壬癸'),
  ideographZodiac: oneOf('子丑寅卯辰巳午未申酉戌亥'),
}

export function formattedNumber(number: number, format: string): string {
  // Roman numbers and letters have no 0.
  return number > 0 ? (formats[format] ?? String)(number) : String(number)
}

export function isPlain(format: string): boolean {
  return !(format in formats)
}
