import { everydayCharacters } from '@/core/everyday_characters'
import { readOtherwise, syllableCounts } from '@/data/catalog/pinyin_table'

/** Each sound has a sign that nobody types, so that texts can be compared as they are heard. */
const signs = new Map<string, string>()
const initials = new Map<string, string>()
const signOfCharacter = new Map<string, string>()

function signOf(syllable: string): string {
  // Tools use 重 both ways: 重量 and 去重.
  const heard = syllable === 'chong' ? 'zhong' : syllable
  const sign = signs.get(heard) ?? String.fromCharCode(0x3400 + signs.size)
  signs.set(heard, sign).set(syllable, sign)
  initials.set(sign, syllable.charAt(0))
  return sign
}

let at = 0
for (const [, syllable = '', count] of syllableCounts.matchAll(/([a-z]+)(\d+)/g)) {
  const end = at + Number(count)
  for (; at < end; at++) signOfCharacter.set(everydayCharacters.charAt(at), signOf(syllable))
}
for (const [, syllable = '', characters = ''] of readOtherwise.matchAll(/([a-z]+)(\S+)/g)) {
  for (const character of characters) signOfCharacter.set(character, signOf(syllable))
}

/** 房贷 and 房带 are heard alike. */
export function heard(text: string): string {
  return text.replace(/\p{Script=Han}/gu, (character) => signOfCharacter.get(character) ?? character)
}

/** "fd" for the heard 房贷. */
export function initialsOf(heardText: string): string {
  return heardText.replace(/\p{Script=Han}/gu, (sign) => initials.get(sign) ?? sign)
}

/** What is heard when Latin letters are read as pinyin, with the words of `known` among them; undefined when they aren't. */
export function heardPinyin(letters: string, known: ReadonlySet<string>): string | undefined {
  // From the end: what is heard from each place on.
  const from: (string | undefined)[] = [...letters].map(() => undefined)
  from.push('')
  for (let at = letters.length - 1; at >= 0; at--) {
    const heads = Array.from(letters.slice(at), (_, place) => letters.slice(at, at + place + 1)).reverse()
    const readable = heads.filter(
      (head) => from[at + head.length] !== undefined && (known.has(head) || signs.has(head)),
    )
    // A vowel belongs to the consonant before it: "shengao" is shen gao.
    const [head] = readable.toSorted((one, other) => tearsVowel(letters, at, one) - tearsVowel(letters, at, other))
    if (head) from[at] = (known.has(head) ? head : signs.get(head)) + (from[at + head.length] ?? '')
  }
  return from[0]
}

function tearsVowel(letters: string, at: number, head: string): number {
  return Number('aeiou'.includes(letters.charAt(at + head.length) || '-'))
}
