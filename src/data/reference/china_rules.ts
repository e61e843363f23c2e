/** Up to this taxable amount the rate holds; the quick deduction makes up for the lower steps. */
type Bracket = readonly [upTo: number, percent: number, quickDeduction: number]

// Figures that laws and authorities change. A later year is written only after somebody has checked it.

export const incomeTax = {
  year: 2025,
  source: '个人所得税法，2018 年修正',
  free: 5000,
  yearly: [
    [36_000, 3, 0],
    [144_000, 10, 2520],
    [300_000, 20, 16_920],
    [420_000, 25, 31_920],
    [660_000, 30, 52_920],
    [960_000, 35, 85_920],
    [Number.POSITIVE_INFINITY, 45, 181_920],
  ] as readonly Bracket[],
  /** For a bonus that is taxed apart, by a twelfth of it. */
  monthly: [
    [3000, 3, 0],
    [12_000, 10, 210],
    [25_000, 20, 1410],
    [35_000, 25, 2660],
    [55_000, 30, 4410],
    [80_000, 35, 7160],
    [Number.POSITIVE_INFINITY, 45, 15_160],
  ] as readonly Bracket[],
  bonusApartUntil: '2027-12-31',
  deductionsHint:
    '每月：子女教育、3 岁以下婴幼儿照护各 2000/孩，赡养老人 3000，房贷利息 1000，租房 800 至 1500，继续教育 400',
} as const

export const pension = {
  year: 2025,
  source: '个人账户养老金计发月数表；最低缴费年限，2024 年决定',
  firstAge: 40,
  /** By age, from 40 to 70. */
  months: [
    233, 230, 226, 223, 220, 216, 212, 208, 204, 199, 195, 190, 185, 180, 175, 170, 164, 158, 152, 145, 139, 132, 125,
    117, 109, 101, 93, 84, 75, 65, 56,
  ],
  /** Half a year more each year from 2030 on, until 20 years are needed. */
  yearsNeeded: { before: 15, risesFrom: 2030, step: 0.5, most: 20 },
} as const

export const loanRates = {
  year: 2025,
  commercial: { percent: '3.5', since: '2025-05-20' },
  housingFund: { percent: '2.6', since: '2025-05-08' },
} as const

export const bodyMassIndex = {
  source: 'WS/T 428—2013',
  classes: [
    [18.5, '偏瘦'],
    [24, '正常'],
    [28, '超重'],
    [Number.POSITIVE_INFINITY, '肥胖'],
  ] as readonly (readonly [below: number, name: string])[],
  normal: { from: '18.5', to: '23.9' },
} as const

export const workingTime = { year: 2025, days: 248, hoursADay: 8, publicHolidays: 13 } as const
