import { addDays, dateText, daysBetween } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { Exact, fixed } from '@/core/exact'
import type { Outcome } from './outcome'

interface BodyMassRules {
  readonly classes: readonly (readonly [below: number, name: string])[]
  readonly normal: { readonly from: string; readonly to: string }
}

const shortestAdult = Exact.of(140)
/** Half of it would be quite usual: many people know their weight in 斤. */
const likelyJin = Exact.of(35)

export function bmi({ height, weight }: { height: Exact; weight: Exact }, rules: BodyMassRules): Outcome {
  const square = height.by(Exact.of(100)).power(2)
  const index = Exact.fraction(weight.by(square).times(Exact.of(10)).round(), 10n)
  const [, name = ''] = rules.classes.find(([below]) => index.toNumber() < below) ?? []
  // Rounded inwards: both ends are still normal.
  const lightest = square.times(Exact.of(rules.normal.from)).times(Exact.of(10)).ceil()
  const heaviest = square.times(Exact.of(rules.normal.to)).times(Exact.of(10)).floor()
  const notes = ['按中国成人标准，孕期、未满 18 岁或肌肉较多的人不适用。一个数字说明不了全部，它不能代替医生的判断。']
  // A healthy child of five would be told to gain weight.
  if (height.isBelow(shortestAdult)) {
    const forChildren = '这样的身高多半是孩子。孩子胖瘦要按年龄和性别看，请对照儿保手册或问儿科医生。'
    return { headline: `BMI ${fixed(index, 1)}`, notes: [forChildren, ...notes] }
  }
  const range = [lightest, heaviest].map((tenths) => fixed(Exact.fraction(tenths, 10n), 1))
  return {
    headline: `BMI ${fixed(index, 1)} · ${name}`,
    rows: [['正常体重范围', `${range.join(' – ')} kg`]],
    notes: index.isAbove(likelyJin) ? ['体重按千克计算。如果填的是斤，请写成“130斤”。', ...notes] : notes,
  }
}

const fullTerm = 280

export function pregnancy({ first, cycle }: { first: Date; cycle: number }, today: Date): Outcome {
  if (daysBetween(today, first) > 0) throw new FormatError('末次月经不能晚于今天')
  const due = addDays(first, fullTerm + cycle - 28)
  const left = daysBetween(today, due)
  if (left < -21) throw new FormatError('日期太早了，请检查末次月经')
  const days = Math.max(0, fullTerm - left)
  const weeks = Math.floor(days / 7)
  const stage = weeks < 14 ? '孕早期' : weeks < 28 ? '孕中期' : '孕晚期'
  return {
    headline: `预产期 ${dateText(due)}`,
    rows: [
      ['现在', `孕 ${weeks} 周 ${days % 7} 天 · ${stage}`],
      left >= 0 ? ['距离预产期', `${left} 天`] : ['已过预产期', `${-left} 天`],
      ['足月（37 周）起', dateText(addDays(due, -21))],
    ],
    notes: [
      ...(weeks >= 41 ? ['已满 41 周，请尽快联系产检医生。'] : []),
      '多数宝宝不在这一天出生，前后两周都很常见。请以产检医生核对的日期为准。',
    ],
  }
}

interface Cycle {
  readonly last: Date
  readonly cycle: number
  /** Days of bleeding. */
  readonly period: number
}

export function menstrual({ last, cycle, period }: Cycle, today: Date): Outcome {
  const since = daysBetween(last, today)
  if (since < 0) throw new FormatError('上次开始日期不能晚于今天')
  const ahead = Math.max(1, Math.ceil(since / cycle))
  const starts = [0, 1, 2].map((more) => addDays(last, (ahead + more) * cycle))
  const span = (from: Date, to: Date) => `${dateText(from)} 至 ${dateText(to)}`
  const [next = today] = starts
  // Once the fertile days of this cycle are over, people ask for those of the next one.
  const thisOvulation = addDays(next, -14)
  const ovulation = daysBetween(addDays(thisOvulation, 4), today) > 0 ? addDays(thisOvulation, cycle) : thisOvulation
  return {
    headline: `下次 ${dateText(next)}`,
    rows: [
      ...starts.map(
        (start, at) => [['下次', '第二次', '第三次'][at] ?? '', span(start, addDays(start, period - 1))] as const,
      ),
      ['排卵日', dateText(ovulation)],
      ['易孕期', span(addDays(ovulation, -5), addDays(ovulation, 4))],
    ],
    notes: cycleNotes(cycle, period),
  }
}

export function cycleNotes(cycle: number, period: number): string[] {
  const isUnusual = cycle < 21 || cycle > 35 || period > 8
  return [
    '按平均周期估算，早几天晚几天都很常见。不能用来避孕，也不能代替医生的诊断。',
    ...(isUnusual ? ['如果一直这样，建议和妇科医生聊聊。'] : []),
  ]
}
