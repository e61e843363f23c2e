import { FormatError } from '@/core/errors'
import { withoutNumbering } from '@/core/numbering'
import { trim } from '@/core/text'
import { newSeed } from '@/domain/services/calculators/draws'
import { entriesOf, lines, wholeNumber } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'

/** Three names or more, unlike "张三，男" and "先吃饭，再看电影". */
const severalNames = /[、，；].*[、，；]/

/**
 * One entry a line. A single line holds them all: "张三、李四", or "张三 李四"; so do several lines when all but the last are
 * full of names. Where people sign up in a chat, the list begins with "1. ", below its title.
 */
export function namesIn(text: string): readonly string[] {
  const lines = entriesOf(text)
  const [line = ''] = lines
  const first = lines.findIndex((line) => /^1[.、)）\t]/.test(line))
  const listed = lines.slice(Math.max(0, first))
  const names = withoutNumbering(listed)
  if (names !== listed) return names
  if (lines.length > 1) {
    const isWrapped = lines.slice(0, -1).every((line) => severalNames.test(line))
    return isWrapped ? entriesOf(lines.join('\n').replace(/[、，；]/g, '\n')) : lines
  }
  return withoutNumbering(entriesOf(line.replace(/[、，,;；\t]/.test(line) ? /[、，,;；\t]/g : /\s/g, '\n')))
}

export function namesField(label: string, most: number, start = ''): Field<string, readonly string[]> {
  return {
    ...lines(label, { start, hint: '每行一个' }),
    read(shown) {
      const entries = namesIn(shown)
      if (entries.length === 0) throw new FormatError(`请输入${label}`)
      if (entries.length > most) throw new FormatError(`${label}不能超过 ${most} 项`)
      return entries
    },
  }
}

const typedSeed = wholeNumber('随机种子', { min: 0, max: 2 ** 32 - 1 })

/** Left empty, it is drawn anew for each run; the result says which it was. */
export const drawSeed: Field<string, number> = {
  ...typedSeed,
  label: '随机种子（可选）',
  read: (shown) => (trim(shown) === '' ? newSeed() : (typedSeed.read?.(shown) ?? newSeed())),
}
