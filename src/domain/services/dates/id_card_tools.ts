/*
 * Checks an identity number and words the outcome. validate splits the number by one pattern, then
 * tests region, birth date, sequence and check character one after another, gathering issues
 * instead of stopping at the first. copyText turns that result into lines.
 */
import { dateText, parseDateTime } from '@/core/dates'
import { withoutWhiteSpace } from '@/core/text'

/** By the first two digits. */
const provinces: Readonly<Record<string, string>> = {
  11: '北京市',
  12: '天津市',
  13: '河北省',
  14: '山西省',
  15: '内蒙古自治区',
  21: '辽宁省',
  22: '吉林省',
  23: '黑龙江省',
  31: '上海市',
  32: '江苏省',
  33: '浙江省',
  34: '安徽省',
  35: '福建省',
  36: '江西省',
  37: '山东省',
  41: '河南省',
  42: '湖北省',
  43: '湖南省',
  44: '广东省',
  45: '广西壮族自治区',
  46: '海南省',
  50: '重庆市',
  51: '四川省',
  52: '贵州省',
  53: '云南省',
  54: '西藏自治区',
  61: '陕西省',
  62: '甘肃省',
  63: '青海省',
  64: '宁夏回族自治区',
  65: '新疆维吾尔自治区',
  71: '台湾省',
  81: '香港特别行政区',
  82: '澳门特别行政区',
  // Of the residence permits for people from there; 71 is that of the household registers.
  83: '台湾省',
}

/**
 * Region, birth date and sex can be set although the number is invalid; a text of the wrong form
 * has none of them.
 */
export interface IdCardValidationResult {
  readonly valid: boolean
  readonly region?: string
  readonly birthDate?: Date
  readonly sex?: '男' | '女'
  /** In the order of the number. */
  readonly issues: readonly string[]
}

/** Checks a number by GB 11643-1999. Whatever is wrong with it stands among the issues. */
export function validate(text: string, now = new Date()): IdCardValidationResult {
  const [, province = '', birth = '', sequence = '', check] =
    /^(\d\d)\d{4}(\d{8})(\d{3})([\dX])$/.exec(withoutWhiteSpace(text).toUpperCase()) ?? []
  // A check digit of "0" passes, since a string with a character in it is truthy.
  if (!check) return { valid: false, issues: ['号码应为 17 位数字加 1 位数字或 X'] }

  const issues: string[] = []
  const region = provinces[province]
  if (!region) issues.push('行政区划前两位无效')

  const date = parseDateTime(birth.replace(/(....)(..)(..)/, '$1-$2-$3'))
  // Someone born today passes, as midnight is not after now.
  const isLikely = date && date <= now && date.getFullYear() >= 1800
  if (!isLikely) issues.push(date ? '出生日期超出合理范围' : '出生日期无效')

  if (sequence === '000') issues.push('顺序码不能为 000')
  const expected = checkCharacter(withoutWhiteSpace(text))
  if (check !== expected) issues.push(`校验位错误，应为 ${expected}`)

  return {
    valid: issues.length === 0,
    region,
    birthDate: isLikely ? date : undefined,
    sex: Number(sequence) % 2 === 1 ? '男' : '女',
    issues,
  }
}

/** By ISO 7064 MOD 11-2, of the first 17 digits. */
function checkCharacter(digits: string): string {
  // Doubling after each digit weights the last by 2, the one before by 4, and so on.
  // 11010519491231002 leaves 2 modulo 11, so the value is 10, written X.
  const sum = Array.from(digits.slice(0, 17), Number).reduce((sum, digit) => (sum + digit) * 2, 0)
  // The outer remainder turns 11 into 0 when the sum leaves 1.
  const value = (12 - (sum % 11)) % 11
  return value === 10 ? 'X' : String(value)
}

export function copyText({ valid, region, birthDate, sex, issues }: IdCardValidationResult): string {
  const lines = [
    `校验结果：${valid ? '有效' : '无效'}`,
    region && `签发地区：${region}`,
    birthDate && `出生日期：${dateText(birthDate)}`,
    sex && `性别编码：${sex}`,
    issues.length > 0 && `问题：${issues.join('；')}`,
  ]
  // Drops the lines whose value is missing, which are undefined or false here.
  return lines.filter(Boolean).join('\n')
}
