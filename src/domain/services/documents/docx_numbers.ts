import { readAside, wordAttribute } from './docx_parts'

interface Level {
  format: string
  start: number
}

interface Numbering {
  list: string
  /** Where it begins anew though its list has been counted before, by level. */
  readonly starts: Map<number, number>
}

/** Gives each item its number as Word counts, and undefined to those with a bullet. */
export type ItemCounter = (numbering: string, level: number) => number | undefined

export function itemCounter(part: Uint8Array | undefined): ItemCounter {
  const { levels, numberings } = readNumberings(part)
  /** How far each list is, by level. */
  const counts = new Map<string, number[]>()
  return (id, at) => {
    const { list = '', starts } = numberings.get(id) ?? {}
    const { format, start } = levels.get(`${list} ${at}`) ?? newLevel()
    // What follows on a deeper level begins anew.
    const count = (counts.get(list) ?? []).slice(0, at + 1)
    counts.set(list, count)
    const number = starts?.get(at) ?? (count[at] ?? start - 1) + 1
    starts?.delete(at)
    count[at] = number
    return /^(?:bullet|none)?$/.test(format) ? undefined : number
  }
}

const newLevel = (): Level => ({ format: '', start: 1 })

function readNumberings(part: Uint8Array | undefined) {
  /** By their list and their depth. */
  const levels = new Map<string, Level>()
  const numberings = new Map<string, Numbering>()
  let list = ''
  let level = newLevel()
  let numbering: Numbering = { list: '', starts: new Map() }
  let overridden = 0
  readAside(part, (name, attributes) => {
    const value = wordAttribute(attributes, 'val') ?? ''
    const depth = wordAttribute(attributes, 'ilvl') ?? ''
    if (name === 'abstractNum') list = wordAttribute(attributes, 'abstractNumId') ?? ''
    else if (name === 'lvl') {
      level = newLevel()
      levels.set(`${list} ${depth}`, level)
    } else if (name === 'numFmt') level.format = value
    else if (name === 'start') level.start = Number(value)
    else if (name === 'num') {
      // The levels in here belong to no list.
      list = ''
      numbering = { list: '', starts: new Map() }
      numberings.set(wordAttribute(attributes, 'numId') ?? '', numbering)
    } else if (name === 'abstractNumId') numbering.list = value
    else if (name === 'lvlOverride') overridden = Number(depth)
    else if (name === 'startOverride') numbering.starts.set(overridden, Number(value))
  })
  return { levels, numberings }
}
