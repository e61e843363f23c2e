import { strToU8 } from 'fflate'
import { expect, test } from 'vitest'
import { escapeXml } from './office_package'
import { readLooks, shownAs } from './xlsx_looks'

test.each([
  ['yyyy"年"m"月"d"日"', 43891, '2020-03-01'],
  ['yyyy/m/d h:mm', 44392.395833333336, '2021-07-15 09:30:00'],
  ['上午/下午h"时"', 0.5, '12:00:00'],
  ['[h]:mm', 1.25, '30:00:00'],
  ['d', 1, '1900-01-01'],
  ['yyyy', -1, undefined],
  ['000000', 10010, '010010'],
  ['0000_ ;@', 7, '0007'],
  ['000000', 0.5, undefined],
  ['00.00', 7, undefined],
  ['0.0"mm"', 7, undefined],
  ['[Red]#,##0_d', 7, undefined],
])('%s shows %d as %s', (format, number, shown) => {
  const sheet = `<styleSheet><numFmt numFmtId="164" formatCode="${escapeXml(format)}"/>
    <cellStyleXfs><xf numFmtId="14"/></cellStyleXfs><cellXfs><xf numFmtId="164"/></cellXfs></styleSheet>`
  const look = readLooks(strToU8(sheet)).get('0')
  expect(look && shownAs(look, number, false)).toBe(shown)
})
