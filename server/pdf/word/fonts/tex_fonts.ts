/**
 * TeX draws old fonts itself. Their glyphs have no names but the codes in its own orders of characters: one for letters,
 * one for signs.
 */
const ligatures = ['ff', 'fi', 'fl', 'ffi', 'ffl']
const dashes: Readonly<Record<number, string>> = { 16: '“', 17: '”', 21: '–', 22: '—' }
const letters =
  'ĂĄĆČĎĚĘĞĹĽŁŃŇŊŐŔŘŚŠŞŤŢŰŮŸŹŽŻĲİđ§ăąćčďěęğĺľłńňŋőŕřśšşťţűůÿźžżĳ¡¿£' +
  'ÀÁÂÃÄÅÆÇÈÉÊËÌÍÎÏÐÑÒÓÔÕÖŒØÙÚÛÜÝÞẞàáâãäåæçèéêëìíîïðñòóôõöœøùúûüýþß'
const signs =
  '˘ˇ˝‶†‡‖‰•℃$¢ƒ₡₩₦₲₱₤℞‽⸘₫™‱¶฿№⁒℮◦℠⁅⁆¢£¤¥¦§¨©ª©¬℗®¯°±²³´µ¶·※¹º√¼½¾€' +
  'ÀÁÂÃÄÅÆÇÈÉÊËÌÍÎÏÐÑÒÓÔÕ×ŒØÙÚÛÜÝÞẞàáâãäåæçèéêëìíîïðñòóôõ÷œøùúûüýþß'
/** Of the font for sums, which has these first. */
const sums: Readonly<Record<number, string>> = { 0: '−', 1: '·', 2: '×', 15: '•', 20: '≤', 21: '≥' }

/** In the oldest order, which has ligatures in another place. */
const oldest: Readonly<Record<number, string>> = {
  ...Array.from('ΓΔΘΛΞΠΣΥΦΨΩ'),
  34: '”',
  92: '“',
  123: '–',
  124: '—',
}

/** Apart from the alphabet. The order for Russian and its neighbours has the same signs and Latin letters. */
const cyrillic: Readonly<Record<number, string>> = {
  128: 'Ґ',
  136: 'Ї',
  153: 'Є',
  156: 'Ё',
  157: '№',
  159: '§',
  160: 'ґ',
  168: 'ї',
  185: 'є',
  188: 'ё',
  189: '„',
  190: '«',
  191: '»',
}

/** Whether a font has the most frequent Russian letters. In the order of Latin letters no language needs all of these. */
export function isCyrillic(names: ReadonlyMap<number, string>): boolean {
  const own = new Set([...names].map(([code, name]) => ownCode(name, code)))
  return [0xe0, 0xe2, 0xe5, 0xe8, 0xea, 0xeb, 0xed, 0xee, 0xf0, 0xf1, 0xf2].every((code) => own.has(code))
}

/** What the glyphs of a drawn font show, by the codes that their names give; what these don't tell is left out. */
export function charactersOfTex(names: ReadonlyMap<number, string>, isRussian: boolean): Map<number, string> {
  const codes = new Map<number, number>()
  for (const [code, name] of names) {
    const own = ownCode(name, code)
    if (own !== undefined) codes.set(code, own)
  }
  const all = [...codes.values()]
  const count = (from: number, to: number) => all.filter((code) => code >= from && code < to).length
  // No language needs accents and so many foreign letters: the font is Arabic, or its program only counts glyphs.
  if (count(0, 0x0b) > 2 && count(0x80, 0xc0) > 5) return new Map()
  const isText = count(0x61, 0x7b) > 0 || (isRussian && count(0xc0, 0x100) > 0)
  const isOldest = count(0x0b, 0x0d) > 0
  const characterOf = (code: number) => {
    if (!isText) return sums[code] ?? (code > 0x7f ? signs[code - 0x80] : letter(code))
    return (isRussian ? cyrillicLetter(code) : isOldest ? oldest[code] : undefined) ?? letter(code)
  }
  return new Map(
    [...codes].flatMap(([code, own]) => {
      const text = characterOf(own)
      return text ? [[code, text] as const] : []
    }),
  )
}

function cyrillicLetter(code: number): string | undefined {
  return code < 0xc0 ? cyrillic[code] : String.fromCharCode(0x410 + code - 0xc0)
}

function letter(code: number): string | undefined {
  if (code > 0x7f) return letters[code - 0x80]
  if (code >= 0x20) return String.fromCharCode(code)
  return ligatures[code - 0x0b] ?? ligatures[code - 0x1b] ?? dashes[code]
}

/** The name is the character of the code, or the code in one of several ways of writing. */
function ownCode(name: string, code: number): number | undefined {
  if (name.length === 1) return name.charCodeAt(0)
  const digits = name.replace(/^[acx]/i, '')
  return digits === String(code) || Number.parseInt(digits, 16) === code || name === ghostName(code) ? code : undefined
}

/** As Ghostscript names it. */
function ghostName(code: number): string {
  return String.fromCharCode(65 + Math.floor(code / 36)) + (code % 36).toString(36).toUpperCase()
}
