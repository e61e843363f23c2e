import { FormatError } from '@/core/errors'

/** Years are signed and have no 0: -221 is 221 BCE. Both ends belong to a period. */
export interface DynastyPeriod {
  readonly name: string
  readonly firstYear: number
  readonly lastYear: number
  /** The larger period of history that it belongs to. */
  readonly group: string
}

export interface DynastyLookupResult {
  readonly year: number
  readonly matches: readonly DynastyPeriod[]
}

/** Of the years that can be asked for; what reaches it still goes on. */
const last = 9999

const timeline: readonly DynastyPeriod[] = (
  [
    ['夏', -2070, -1600, '上古'],
    ['商', -1600, -1046, '上古'],
    ['西周', -1046, -771, '周'],
    ['东周', -770, -256, '周'],
    ['春秋', -770, -476, '东周时期'],
    ['战国', -475, -221, '东周时期'],
    ['秦', -221, -207, '秦汉'],
    ['楚汉相争', -206, -202, '秦汉'],
    ['西汉', -202, 8, '汉'],
    ['新', 9, 23, '汉代之间'],
    ['更始政权', 23, 25, '汉代之间'],
    ['东汉', 25, 220, '汉'],
    ['曹魏', 220, 266, '三国'],
    ['蜀汉', 221, 263, '三国'],
    ['孙吴', 229, 280, '三国'],
    ['西晋', 266, 316, '晋'],
    ['东晋', 317, 420, '晋'],
    ['十六国', 304, 439, '东晋十六国'],
    ['北魏', 386, 535, '北朝'],
    ['刘宋', 420, 479, '南朝'],
    ['南齐', 479, 502, '南朝'],
    ['南梁', 502, 557, '南朝'],
    ['东魏', 534, 550, '北朝'],
    ['西魏', 535, 557, '北朝'],
    ['北齐', 550, 577, '北朝'],
    ['南陈', 557, 589, '南朝'],
    ['北周', 557, 581, '北朝'],
    ['隋', 581, 618, '隋唐'],
    ['唐', 618, 907, '隋唐'],
    ['武周', 690, 705, '唐代'],
    ['后梁', 907, 923, '五代'],
    ['后唐', 923, 936, '五代'],
    ['后晋', 936, 947, '五代'],
    ['后汉', 947, 951, '五代'],
    ['后周', 951, 960, '五代'],
    ['十国', 902, 979, '五代十国'],
    ['辽', 916, 1125, '辽宋夏金'],
    ['北宋', 960, 1127, '宋'],
    ['西夏', 1038, 1227, '辽宋夏金'],
    ['金', 1115, 1234, '辽宋夏金'],
    ['南宋', 1127, 1279, '宋'],
    ['元', 1271, 1368, '元'],
    ['明', 1368, 1644, '明'],
    ['清', 1636, 1912, '清'],
    ['中华民国时期', 1912, 1949, '近现代'],
    ['中华人民共和国', 1949, last, '现代'],
  ] as const
).map(([name, firstYear, lastYear, group]) => ({ name, firstYear, lastYear, group }))

/** All dynasties and regimes of a year: in times of division several stood beside each other. */
export function lookup(year: number): DynastyLookupResult {
  if (year === 0) throw new FormatError('公元纪年没有 0 年')
  if (year < -3000 || year > last) throw new FormatError('年份应在公元前 3000 年至公元 9999 年之间')
  return { year, matches: timeline.filter(({ firstYear, lastYear }) => firstYear <= year && year <= lastYear) }
}

export function formatYear(year: number): string {
  return year < 0 ? `公元前 ${-year} 年` : `公元 ${year} 年`
}

export function rangeText({ firstYear, lastYear }: DynastyPeriod): string {
  return `${formatYear(firstYear)} - ${lastYear === last ? '至今' : formatYear(lastYear)}`
}

export function copyText({ year, matches }: DynastyLookupResult): string {
  const periods = matches.map((period) => `${period.name}（${rangeText(period)}）`)
  return `${formatYear(year)}：${periods.join('；') || '未收录对应朝代'}`
}
