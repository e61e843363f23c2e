/*
 * Tries the searches and copy formats of the four reference lists on the real data. Each search is
 * reduced to a string of short codes, so one table of queries can serve them all; city names and
 * CSV output are checked separately. A change to the data can therefore fail these tests as well
 * as a change to the code.
 */
import { expect, test } from 'vitest'
import { capitalNames } from '@/data/reference/capital_names'
import { countryReferenceEntries as countries } from '@/data/reference/country_reference_data'
import { licensePlateEntries as plates } from '@/data/reference/license_plates'
import * as CapitalListTools from './capital_list_tools'
import * as CountryCodeTools from './country_code_tools'
import * as LicensePlateTools from './license_plate_tools'
import * as PhoneCodeTools from './phone_code_tools'

const capitals = CapitalListTools.withCapital(countries, capitalNames)

/**
 * The codes keep the order of the rows found, and a query without a match gives an empty string.
 */
const lists = {
  country: (query: string) => CountryCodeTools.search(countries, query).map(({ alpha2 }) => alpha2),
  phone: (query: string) => PhoneCodeTools.search(countries, query).map(({ alpha2 }) => alpha2),
  capital: (query: string) => CapitalListTools.search(capitals, query).map(({ alpha2 }) => alpha2),
  plate: (query: string) => LicensePlateTools.search(plates, query).map(({ abbreviations: [first] }) => first),
}

// "宁" gives one plate because an exact text ends the search before texts that only contain it. "+1
// 264 497 2518" equals no code, so the longest one it starts with wins: +1264 over +1.
// "13800138000" has no plus or leading 00 and is not taken for a whole number.
test.each([
  ['country', ' Cn ', 'CN'],
  ['country', '中国', 'CN'],
  ['country', '中国香', 'HK'],
  ['country', '15', 'TW CL CN'],
  ['country', '印尼', 'ID'],
  ['country', '+86', ''],
  ['country', 'uk', 'GB'],
  ['phone', '86', 'CN'],
  ['phone', '86 ', 'CN'],
  ['phone', '+1 264', 'AI'],
  ['phone', '1264', 'AI'],
  ['phone', '００８５２', 'HK'],
  ['phone', '+1', 'PR DO CA US JM'],
  ['phone', '+44', 'GG IM GB JE'],
  ['phone', '0081-3-1234-5678', 'JP'],
  ['phone', '+1 264 497 2518', 'AI'],
  ['phone', '1 876', 'JM'],
  ['phone', '+1 (876) 555-0123', 'JM'],
  ['phone', '13800138000', ''],
  ['capital', 'KINGSTON', 'NF JM'],
  ['capital', 'san', 'PR DO CR SV SM YE CL'],
  ['capital', 'taipei', ''],
  ['capital', '北京', 'CN'],
  ['capital', '法国的首都', 'FR'],
  ['capital', '澳洲', 'AU'],
  ['plate', '滇', '云'],
  ['plate', '宁', '宁'],
  ['plate', '川A12345', '川'],
  ['plate', '粤Z1234港', '粤'],
  ['plate', '恩施州', '鄂'],
  ['plate', '海南', '琼'],
  ['plate', '西', '赣 桂 晋 陕 青 藏'],
] as const)('the %s list finds for "%s": %s', (list, query, found) => {
  expect(lists[list](query).join(' ')).toBe(found)
})

test('a plate names its city, and a city its plate', () => {
  const cities = (query: string) => LicensePlateTools.search(plates, query).map(({ city }) => city)
  // The letter may be small and a dot may follow it. 苏州市 is looked up as 苏州 too, and 京N has no
  // city to name.
  expect([cities('粤B'), cities('粤b·12345'), cities('苏州市'), cities('京N')]).toEqual([
    ['粤B · 深圳'],
    ['粤B · 深圳'],
    ['苏E · 苏州'],
    [undefined],
  ])
})

test('all rows are copied as CSV, one of them for pasting into a sheet', () => {
  const [china] = CountryCodeTools.search(countries, 'cn')
  const [antigua] = CapitalListTools.search(capitals, 'ag')
  const [gansu] = LicensePlateTools.search(plates, '甘')
  // Without this a search that finds nothing would pass undefined to the copy functions.
  if (!china || !antigua || !gansu) throw new Error('a row is missing')

  expect(CountryCodeTools.toCsv(countries).split('\n')).toHaveLength(243)
  expect(CountryCodeTools.toCsv([china])).toBe('Name zh-Hans,Alpha-2,Alpha-3,Numeric\n"中国",CN,CHN,156')
  expect(CountryCodeTools.copyText(china)).toBe('中国\tCN\tCHN\t156')

  // The header and 239 rows, three fewer than the countries above.
  expect(CapitalListTools.toCsv(capitals).split('\n')).toHaveLength(240)
  expect(CapitalListTools.toCsv([antigua])).toBe('Country zh-Hans,Alpha-2,Capital\n"安提瓜和巴布达",AG,"St. John\'s"')
  expect(CapitalListTools.copyText(china)).toBe('中国（CN）\tBeijing')

  expect(LicensePlateTools.toCsv([gansu]).split('\n')[1]).toBe('"甘 / 陇","甘肃省","兰州"')
  expect(LicensePlateTools.copyText(gansu)).toBe('甘 / 陇\t甘肃省\t省会/首府：兰州')
})
