import { readElements } from './office_package'

/**
 * Excel stores dates as days since 1900 and times as parts of a day, and the postcode 010010 as 10010: only the cell's
 * style tells them from other numbers. Of a code it gives the digits.
 */
export type Look = 'date' | 'duration' | number

/** By the number that cells name their style with. */
export type Looks = ReadonlyMap<string, Look>

export function readLooks(part: Uint8Array | undefined): Looks {
  const styles = new Map<string, Look>()
  if (!part) return styles
  const formats = new Map<string, string>()
  let isForCells = false
  let count = 0
  readElements(part, '样式表 XML 损坏', {
    open(name, { numFmtId = '', formatCode = '' }) {
      if (name === 'numFmt') formats.set(numFmtId, formatCode)
      else if (name === 'cellXfs') isForCells = true
      else if (name === 'xf' && isForCells) {
        const look = lookOf(formats.get(numFmtId) ?? builtInFormat(Number(numFmtId)))
        if (look) styles.set(String(count), look)
        count++
      }
    },
    close(name) {
      if (name === 'cellXfs') isForCells = false
    },
  })
  return styles
}

/** Those that files don't spell out; from 27 to 36 and from 50 on they are the dates of Chinese, Japanese and Korean. */
function builtInFormat(id: number): string {
  if (id === 46) return '[h]:mm:ss'
  const isDate = (id >= 14 && id <= 22) || (id >= 27 && id <= 36) || id === 45 || id === 47 || (id >= 50 && id <= 58)
  return isDate ? 'yyyy-mm-dd' : ''
}

function lookOf(format: string): Look | undefined {
  const [code = ''] = /^00+(?=(?:_.)*(?:;|$))/.exec(format) ?? []
  if (code) return code.length
  const [first = ''] = format.replace(/"[^"]*"|\\.|_./g, '').split(';')
  if (/\[(?:h+|m+|s+)\]/i.test(first)) return 'duration'
  return /[ymdhs]|aaa/i.test(first.replace(/\[[^\]]*\]/g, '')) ? 'date' : undefined
}

const day = 86_400
/** From the day 0 to 1970. */
const daysBefore1970 = 25_569
const daysFrom1900To1904 = 1462
/** The 31st of December 9999. */
const lastDay = 2_958_465

/** "2020-03-01", "2020-03-01 09:30:00", "09:30:00", "010010"; undefined for numbers that Excel doesn't show so either. */
export function shownAs(look: Look, days: number, startsIn1904: boolean): string | undefined {
  if (typeof look === 'number') return /^\d+$/.test(String(days)) ? String(days).padStart(look, '0') : undefined
  if (!(days >= 0 && days < lastDay + 1)) return undefined
  const seconds = Math.round(days * day)
  if (look === 'duration' || seconds < day) {
    return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
      .map((part) => String(Math.floor(part)).padStart(2, '0'))
      .join(':')
  }
  // Excel's year 1900 has a 29th of February.
  const shift = startsIn1904 ? daysFrom1900To1904 : days < 60 ? 1 : 0
  const [date, time] = new Date((seconds + (shift - daysBefore1970) * day) * 1000).toISOString().split(/[T.]/)
  return time === '00:00:00' ? date : `${date} ${time}`
}
