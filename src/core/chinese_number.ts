const digits = '零一二三四五六七八九'
const powers: Readonly<Record<string, number>> = { 十: 1, 百: 2, 千: 3, 万: 4, 亿: 8 }
/** As cheques and people write them. */
const variants: Readonly<Record<string, string>> = Object.fromEntries(
  [
    '〇零',
    '两二',
    '壹一',
    '贰二',
    '叁三',
    '肆四',
    '伍五',
    '陆六',
    '柒七',
    '捌八',
    '玖九',
    '拾十',
    '佰百',
    '仟千',
    '萬万',
    '億亿',
  ].map(([variant = '', usual = '']) => [variant, usual]),
)

/**
 * Reads "三千五百", "三千五" for the same, "1万5千", "1.5亿", "二〇二六" and "三点一四", and writes them with digits.
 * Undefined for anything else.
 */
export function chineseNumber(text: string): string | undefined {
  // "八两" is a weight, not 82.
  if (/.两(?![百千万亿点佰仟萬億])/.test(text)) return undefined
  const written = text
    .replace(/[〇两壹贰叁肆伍陆柒捌玖拾佰仟萬億]/g, (sign) => variants[sign] ?? sign)
    .replace(/[零一二三四五六七八九]/g, (digit) => String(digits.indexOf(digit)))
    .replace(/^([+-]?)负/, '$1-')
    .replace('点', '.')
  const [, sign = '', size = ''] = /^([+-]?)(.*)$/.exec(written) ?? []
  if (/^\d+(?:\.\d+)?$/.test(size)) return written
  // One number with one unit may have decimals.
  const [, number, unit = ''] = /^(\d+\.\d+)([十百千万亿])$/.exec(size) ?? []
  if (number) return `${sign}${number}e${powers[unit]}`
  const value = wholeNumber(size)
  return value === undefined ? undefined : `${sign}${value}`
}

/** Each group up to 亿 and 万 is a number of its own that the unit behind it multiplies. */
function wholeNumber(text: string): bigint | undefined {
  for (const unit of ['亿', '万', '千', '百', '十']) {
    const at = text.lastIndexOf(unit)
    if (at < 0) continue
    const power = 10n ** BigInt(powers[unit] ?? 0)
    const multiplied = text.slice(0, at)
    const before = at === 0 && unit === '十' ? 1n : wholeNumber(multiplied)
    const isPossible = /^\d*$/.test(multiplied) || (/[万亿]/.test(unit) && Number(before) < Number(power))
    const rest = text.slice(at + 1)
    // "三千五" is 3500, "三千零五" 3005.
    const after = /^[1-9]$/.test(rest) && unit !== '十' ? (BigInt(rest) * power) / 10n : rest ? wholeNumber(rest) : 0n
    return !isPossible || before === undefined || after === undefined || after >= power
      ? undefined
      : before * power + after
  }
  return /^\d+$/.test(text) ? BigInt(text) : undefined
}
