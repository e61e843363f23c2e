import { formattedNumber, isPlain } from './docx_number_formats'
import { readAside, wordAttribute } from './docx_parts'

interface Level {
  format: string
  start: number
  /** What stands before an item, such as "第%1条" or "%1.%2". */
  text?: string
  /** The levels above it are shown in digits: "1.2" below "第一章". */
  isLegal?: boolean
  /** How many of the levels above it make it begin anew: none where articles are counted through all chapters. */
  restartedBy?: number
  /** Between number and text. */
  gap?: string
  /** The paragraphs with this style are on this level. */
  style?: string
}

interface Numbering {
  list: string
  /** Where it begins anew though its list has been counted before, by level. */
  readonly starts: Map<number, number>
}

export interface ItemNumber {
  readonly number: number
  /** As Word shows it. */
  readonly label: string
  /** What stands behind the number, where Markdown can write it as well. */
  readonly sign: string | undefined
  readonly gap: string
}

export interface ItemCounter {
  /** Counts as Word does. Items with a bullet have no number. */
  count(numbering: string, level: number): ItemNumber | undefined
  levelOf(numbering: string, style: string): number | undefined
}

export function itemCounter(part: Uint8Array | undefined): ItemCounter {
  const { levelAt, numberings } = readNumberings(part)
  /** How far each list is, by level. */
  const counts = new Map<string, (number | undefined)[]>()
  return {
    count(id, at) {
      const { list = '', starts } = numberings.get(id) ?? {}
      const level = levelAt(id, at)
      const earlier = counts.get(list) ?? []
      const count = earlier.map((number, depth) =>
        depth > at && at < (levelAt(id, depth).restartedBy ?? depth) ? undefined : number,
      )
      counts.set(list, count)
      const number = starts?.get(at) ?? (count[at] ?? level.start - 1) + 1
      starts?.delete(at)
      count[at] = number
      // A level that is left out counts as begun.
      for (let depth = 0; depth < at; depth++) count[depth] ??= levelAt(id, depth).start
      if (/^(?:bullet)?$/.test(level.format)) return undefined
      const text = level.text ?? `%${at + 1}.`
      const [, sign] = (isPlain(level.format) && /^%\d([.)])$/.exec(text)) || []
      const label = text.replace(/%([1-9])/g, (_, place) => {
        const depth = Number(place) - 1
        const { format } = levelAt(id, depth)
        if (format === 'none') return ''
        return formattedNumber(count[depth] ?? 0, level.isLegal && depth < at ? 'decimal' : format)
      })
      return { number, label: label.trim(), sign, gap: level.gap ?? ' ' }
    },
    levelOf(id, style) {
      return [0, 1, 2, 3, 4, 5, 6, 7, 8].find((at) => levelAt(id, at).style === style)
    },
  }
}

const newLevel = (): Level => ({ format: '', start: 1 })

function readNumberings(part: Uint8Array | undefined) {
  /** By their list and their depth. */
  const levels = new Map<string, Level>()
  const numberings = new Map<string, Numbering>()
  /** Lists that are defined by a style, and the styles that others take theirs from. */
  const listOfStyle = new Map<string, string>()
  const styleOfList = new Map<string, string>()
  let list = ''
  let level = newLevel()
  let numbering: Numbering = { list: '', starts: new Map() }
  let overridden = 0
  readAside(part, (name, attributes) => {
    const value = wordAttribute(attributes, 'val') ?? ''
    const depth = wordAttribute(attributes, 'ilvl') ?? ''
    if (name === 'abstractNum') list = wordAttribute(attributes, 'abstractNumId') ?? ''
    else if (name === 'styleLink') listOfStyle.set(value, list)
    else if (name === 'numStyleLink') styleOfList.set(list, value)
    else if (name === 'lvl') {
      level = newLevel()
      levels.set(`${list} ${depth}`, level)
    } else if (name === 'numFmt') level.format = value
    else if (name === 'start') level.start = Number(value)
    else if (name === 'lvlText') level.text = value
    else if (name === 'isLgl') level.isLegal = !/^(?:0|false|off)$/.test(value)
    else if (name === 'lvlRestart') level.restartedBy = Number(value)
    else if (name === 'suff') level.gap = value === 'nothing' ? '' : ' '
    else if (name === 'pStyle') level.style = value
    else if (name === 'num') {
      const id = wordAttribute(attributes, 'numId') ?? ''
      // It may have levels of its own.
      list = `of ${id}`
      numbering = { list: '', starts: new Map() }
      numberings.set(id, numbering)
    } else if (name === 'abstractNumId') numbering.list = value
    else if (name === 'lvlOverride') overridden = Number(depth)
    else if (name === 'startOverride') numbering.starts.set(overridden, Number(value))
  })
  for (const numbering of numberings.values()) {
    numbering.list = listOfStyle.get(styleOfList.get(numbering.list) ?? '') ?? numbering.list
  }
  const levelAt = (id: string, at: number) =>
    levels.get(`of ${id} ${at}`) ?? levels.get(`${numberings.get(id)?.list} ${at}`) ?? newLevel()
  return { levelAt, numberings }
}
