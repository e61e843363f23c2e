import { FormatError } from '@/core/errors'
import { countCodePoints } from '@/core/text'
import { commonPart } from './common_passwords'
import { type Report, record, report } from './report'

const classes = [
  { name: '小写字母', pattern: /[a-z]/, size: 26 },
  { name: '大写字母', pattern: /[A-Z]/, size: 26 },
  { name: '数字', pattern: /\d/, size: 10 },
  { name: '符号', pattern: /[^a-zA-Z\d]/, size: 33 },
]

const levels = [
  { below: 40, level: '弱' },
  { below: 60, level: '一般' },
  { below: 80, level: '强' },
]

/** Guessing programs go along these first. */
const paths =
  '01234567890 9876543210 abcdefghijklmnopqrstuvwxyz qwertyuiop asdfghjkl zxcvbnm 1qaz2wsx3edc4rfv5tgb6yhn7ujm 1q2w3e4r5t6y7u8i9o0p'
const birthday = /(?:19|20)\d\d(?:(?:0[1-9]|1[0-2])(?:0[1-9]|[12]\d|3[01]))?/g

/** Repetitions, rows of keys, birthdays and years count as one character: they are as easy to guess. */
function unguessed(password: string): string {
  let text = password
    .slice(0, 200)
    .replace(birthday, '0')
    .replace(/(.)\1{2,}|(.{2,}?)\2+/gs, '$1$2')
  for (let at = 0; at < text.length; at++) {
    let end = at + 4
    while (end <= text.length && paths.includes(text.slice(at, end).toLowerCase())) end++
    if (end > at + 4) text = text.slice(0, at + 1) + text.slice(end - 1)
  }
  return text
}

export function passwordStrength(password: string): Report {
  if (password === '') throw new FormatError('密码不能为空')
  const used = classes.filter(({ pattern }) => pattern.test(password))
  const pool = used.reduce((sum, { size }) => sum + size, 0)
  const rest = unguessed(password)
  const bitsOf = (text: string) => text.length * Math.floor(Math.log2(pool))
  const entropyBits = bitsOf(password)
  const common = commonPart(password) ?? commonPart(rest)
  const level = common ? '弱' : (levels.find(({ below }) => bitsOf(rest) < below)?.level ?? '很强')
  const warnings = classes.filter((one) => !used.includes(one)).map(({ name }) => `缺少${name}`)
  if (common) warnings.unshift(`“${common}”是最常用的密码之一，加上数字和符号也很容易被猜到`)
  if (rest.length < password.length) warnings.push('重复、键盘顺序或生日很容易被猜到')
  if (password.length < 12) warnings.push('建议至少使用 12 个字符')
  const length = BigInt(countCodePoints(password))
  return report(record({ length, characterPool: BigInt(pool), entropyBits, level, warnings }), [
    `密码强度：${level}`,
    `密码长度：${length} 位`,
    `字符组合池：${pool} 种字符`,
    `熵值：${entropyBits.toFixed(1)} 比特（越高越难破解）`,
    warnings.length > 0 ? '改进建议：' : '没有发现明显弱点',
    ...warnings.map((warning) => `· ${warning}`),
  ])
}
