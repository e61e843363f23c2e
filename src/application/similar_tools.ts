import { holds, type SearchText, searchText } from '@/core/search_text'
import { searchable } from '@/core/text'
import { everydayWords, offeredByNone } from '@/data/catalog/everyday_words'
import type { ToolItem } from '@/domain/entities/tool_item'
import { heard, heardPinyin, initialsOf } from './heard_text'
import { membersOf, searchTools, toolText } from './tool_search'

/** Characters that questions are made of, whatever they are about. */
const filler = /[的了我你他把吗呢吧啊么什啥怎哪这那个是几]/

/** What a phrase must share with a tool at least: a rare word of its own, or several that others know too. */
const enough = 6

/** What so many tools know says nothing. Their number doesn't follow the catalog's, as `enough` doesn't either. */
const common = 325

interface Entry {
  readonly tool: ToolItem
  /** Its title first, then its keywords. */
  readonly names: readonly string[]
  readonly texts: readonly SearchText[]
}

/** What each tool can be asked for, and what people say for the words that tools are known by. */
interface Index {
  readonly entries: readonly Entry[]
  readonly latinWords: ReadonlySet<string>
  readonly saidFor: readonly (readonly [word: string, said: readonly string[]])[]
  /** All tools unless given. */
  readonly possible?: ReadonlySet<ToolItem>
}

/** Everything as it is written, or as it is heard. Made with the first phrase, not at every key. */
function indexes(form: (text: string) => string): (tools: readonly ToolItem[]) => Index {
  const known = new WeakMap<readonly ToolItem[], Index>()
  const entryOf = (tool: ToolItem): Entry => {
    const texts = [tool, ...membersOf(tool)].map(toolText).map(({ text, begins }) => ({ text: form(text), begins }))
    const names = texts.flatMap(({ text }) => text.split('\n').filter((_, line) => line !== 1 && line !== 2))
    return { tool, names, texts }
  }
  const indexOf = (tools: readonly ToolItem[]): Index => {
    const entries = tools.map(entryOf)
    const latinWords = new Set(entries.flatMap(({ names }) => names.flatMap((name) => name.match(/[a-z]{2,}/g) ?? [])))
    const saidFor = Object.entries(everydayWords).map(([word, said]) => [form(word), form(said).split(' ')] as const)
    return { entries, latinWords, saidFor }
  }
  return (tools) => {
    const index = known.get(tools) ?? indexOf(tools)
    known.set(tools, index)
    return index
  }
}

const asWritten = indexes((text) => text)
const asHeard = indexes(heard)

/**
 * For a phrase that no tool holds as it stands: those that share the most of it, best first. Where they share little as it
 * is written, it may be meant as it is heard: 房带 and "fangdai" are 房贷.
 */
export function similarTools(tools: readonly ToolItem[], phrase: string): readonly ToolItem[] {
  // The beginning of a long text says enough, and keeps every key quick.
  const typed = searchable(phrase.slice(0, 30)).replace(offeredByNone, ' ').trim()
  if (typed.length < 2) return []
  const asked = withoutSlips(typed, asHeard(tools))
  const meant = asked === typed ? [] : searchTools(tools, asked)
  if (meant.length > 0) return meant
  const written = closest(asWritten(tools), asked, piecesOf(asked))
  if (written.score > 3 * enough) return written.found
  const everything = asHeard(tools)
  const spelled = withPinyin(asked, everything)
  const isSpelled = spelled !== asked
  const index = isSpelled ? everything : { ...everything, possible: sharingCharacters(tools, asked) }
  // Two characters that one has typed sound like the end of one word and the beginning of the next.
  const sounds = searchText(heard(spelled)).text
  const named = namedLike(index, sounds, isSpelled || sounds.length > 2)
  if (named.length > 0) return named
  const sounding = closest(index, heard(spelled), isSpelled ? piecesOf(spelled) : [])
  const { found } = sounding.score > written.score * 1.3 ? sounding : written
  return found.length > 0 ? found : withInitials(index, asked)
}

/** Whoever takes a wrong character of the same sound has others right: 放大境 is 放大镜, but 医生 is not 一升. */
function sharingCharacters(tools: readonly ToolItem[], asked: string): ReadonlySet<ToolItem> {
  const right = [...asked].filter((character) => /\p{Script=Han}/u.test(character) && !filler.test(character))
  const { entries } = asWritten(tools)
  const sharing = entries.filter(({ names }) => right.some((character) => names.join().includes(character)))
  return new Set(sharing.map(({ tool }) => tool))
}

/** Fast fingers swap two letters, or type one too many or too few: "josn" is json, "tupain" is tupian, "exel" is excel. */
function withoutSlips(typed: string, index: Index): string {
  const { entries, latinWords } = index
  const isName = (letters: string) => {
    const sounds = letters.length > 3 && heardPinyin(letters, latinWords)
    return (
      latinWords.has(letters) || (sounds && entries.some(({ names }) => names.some((name) => name.includes(sounds))))
    )
  }
  return typed.replace(/[a-z]{3,}/g, (letters) => {
    if (heardPinyin(letters, latinWords) || withInitials(index, letters).length > 0) return letters
    const variants = [...letters].flatMap((letter, at) => {
      const [before, after] = [letters.slice(0, at), letters.slice(at + 1)]
      return [before + after.charAt(0) + letter + after.slice(1), before + after]
    })
    const lacksOne = (word: string) =>
      word.length > 4 && [...word].some((_, at) => word.slice(0, at) + word.slice(at + 1) === letters)
    return variants.find(isName) ?? [...latinWords].find(lacksOne) ?? letters
  })
}

/** Letters that are no word of a tool's, as the pinyin that they may be. */
function withPinyin(asked: string, { latinWords }: Index): string {
  const spelled = asked.replace(/[a-z]+/g, (letters) =>
    latinWords.has(letters) ? letters : (heardPinyin(letters, latinWords) ?? letters),
  )
  return spelled === asked ? asked : heard(spelled)
}

/** The tools with a name that begins with these sounds, or has them `anywhere`. */
function namedLike({ entries, possible }: Index, sounds: string, anywhere: boolean): readonly ToolItem[] {
  const isMeant = (name: string) => (anywhere ? name.includes(sounds) : name.startsWith(sounds))
  const found = entries.filter(({ tool, names }) => (possible?.has(tool) ?? true) && names.some(isMeant))
  const place = ({ names: [title = ''] }: Entry) => (title.includes(sounds) ? 0 : 1)
  return found.sort((one, other) => place(one) - place(other)).map(({ tool }) => tool)
}

/** A name says at its end what a thing is: "jsq" are all 计算器. */
function withInitials({ entries }: Index, asked: string): readonly ToolItem[] {
  if (!/^[a-z\d]{2,}$/.test(asked)) return []
  const isMeant = (name = '') => {
    const letters = initialsOf(name)
    return asked.length > 2 ? letters.startsWith(asked) || letters.endsWith(asked) : letters === asked
  }
  const found = entries.filter(({ names }) => names.some(isMeant))
  return found
    .sort((one, other) => Number(isMeant(other.names[0])) - Number(isMeant(one.names[0])))
    .map(({ tool }) => tool)
}

/** The pairs of neighbouring characters and the Latin words of a phrase: 视频转gif has 视频, 频转 and gif. */
function piecesOf(phrase: string): ReadonlySet<string> {
  const found = phrase.matchAll(/(?=(\p{Script=Han}{2}))|[a-z\d]+/gu)
  return new Set(Array.from(found, ([word, pair]) => pair ?? word).filter((piece) => !filler.test(piece)))
}

/**
 * A tool's own word that stands whole in the phrase says most; single characters only tell apart what was found by more.
 * The fewer tools know a piece, the more it says. One that many know, such as 查询, is not enough alone.
 */
function closest({ entries, saidFor, possible }: Index, phrase: string, pieces: Iterable<string>) {
  const asked = searchText(phrase)
  const scores = new Map<Entry, number>()
  const having = (piece: string) => entries.filter(({ texts }) => texts.some((text) => holds(text, piece)))
  const count = (sharing: readonly Entry[], share: (entry: Entry) => number) => {
    const weight = Math.max(0, Math.log2(common / sharing.length))
    for (const entry of sharing) scores.set(entry, (scores.get(entry) ?? 0) + weight * share(entry))
  }
  const isSaid = (name: string) => name.length > 1 && holds(asked, name, true)
  const said = new Set(entries.flatMap(({ names }) => names.filter(isSaid)))
  for (const word of said) count(having(word), ({ names }) => (names.includes(word) ? 1 : 0))
  for (const piece of pieces) count(having(piece), ({ names }) => (names[0]?.includes(piece) ? 0.9 : 0.6))
  // What tools call by another name than the phrase: 照片太大 means 图片 and 压缩.
  for (const [word, words] of saidFor) if (words.some((said) => holds(asked, said))) count(having(word), () => 1)

  const found = new Set([...scores].flatMap(([entry, score]) => (score >= enough ? entry : [])))
  for (const character of asked.text.replace(/\P{Script=Han}/gu, '')) {
    if (filler.test(character)) continue
    const sharing = entries.filter(({ names }) => names.some((name) => name.includes(character)))
    count(sharing, () => 0.4)
  }

  const ranked = [...found]
    .filter(({ tool }) => possible?.has(tool) ?? true)
    .map((entry) => ({ entry, score: scores.get(entry) ?? 0 }))
  const best = Math.max(0, ...ranked.map(({ score }) => score))
  const close = ranked.filter(({ score }) => score >= best / 2).sort((one, other) => other.score - one.score)
  return { score: best, found: close.slice(0, 8).map(({ entry }) => entry.tool) }
}
