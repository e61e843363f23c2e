/*
 * Runs whole numbers through validate and copyText and compares the text, so that the wording, the
 * order of the issues and the left-out lines are checked together.
 */
import { expect, test } from 'vitest'
import { copyText, validate } from './id_card_tools'

/**
 * Months count from 0, so this is 30 December; the birth date 20261231 in the last row lies a day
 * ahead.
 */
const now = new Date(2026, 11, 30, 9)

// The first two numbers are the examples of the standard.
test.each([
  ['11010519491231002x', '北京市', '1949-12-31', '女', ''],
  ['440524 18800101 0014', '广东省', '1880-01-01', '男', ''],
  ['110105491231002', '', '', '', '号码应为 17 位数字加 1 位数字或 X'],
  ['990105194912310020', '', '1949-12-31', '女', '行政区划前两位无效；校验位错误，应为 3'],
  ['110105199002300021', '北京市', '', '女', '出生日期无效；校验位错误，应为 8'],
  ['110105179912310007', '北京市', '', '女', '出生日期超出合理范围；顺序码不能为 000；校验位错误，应为 8'],
  ['110105202612310029', '北京市', '', '女', '出生日期超出合理范围；校验位错误，应为 5'],
])('%s', (number, region, birthDate, sex, issues) => {
  const expected = [
    `校验结果：${issues ? '无效' : '有效'}`,
    region && `签发地区：${region}`,
    birthDate && `出生日期：${birthDate}`,
    sex && `性别编码：${sex}`,
    issues && `问题：${issues}`,
  ]
  expect(copyText(validate(number, now))).toBe(expected.filter(Boolean).join('\n'))
})
