import { unknownCharacter } from '../fonts/complete_fonts'

/** Parts of characters, and the characters that look like them, as Unicode's list of equivalent ideographs has them. */
const alike =
  '⺁厂 ⺂乛 ⺃乚 ⺄乙 ⺅亻 ⺆冂 ⺇𠘨 ⺈刀 ⺉刂 ⺊卜 ⺋㔾 ⺌小 ⺍小 ⺎兀 ⺏尣 ⺐尢 ⺑𡯂 ⺒巳 ⺓幺 ⺔彑 ⺕彐 ⺖忄 ⺗心 ⺘扌 ⺙攵 ⺛旡 ⺜日 ⺝月 ' +
  '⺞歺 ⺟母 ⺠民 ⺡氵 ⺢氺 ⺣灬 ⺤爫 ⺥爫 ⺦丬 ⺧牛 ⺨犭 ⺩王 ⺪𤴔 ⺫目 ⺬示 ⺭礻 ⺮𥫗 ⺯糹 ⺰纟 ⺱罓 ⺲罒 ⺳㓁 ⺴冗 ⺵𦉫 ⺶羊 ⺷𦍌 ⺸𦍋 ⺹耂 ' +
  '⺺肀 ⺻聿 ⺼肉 ⺽𦥑 ⺾艹 ⺿艹 ⻀艹 ⻁虎 ⻂衤 ⻃覀 ⻄西 ⻅见 ⻆角 ⻇𧢲 ⻈讠 ⻉贝 ⻊𧾷 ⻋车 ⻌辶 ⻍辶 ⻎辶 ⻏邑 ⻐钅 ⻑長 ⻒镸 ⻓长 ⻔门 ⻕𨸏 ' +
  '⻖阝 ⻗雨 ⻘青 ⻙韦 ⻚页 ⻛风 ⻜飞 ⻝食 ⻞𩙿 ⻟飠 ⻠饣 ⻡𩠐 ⻢马 ⻣骨 ⻤鬼 ⻥鱼 ⻦鸟 ⻧卤 ⻨麦 ⻩黄 ⻪黾 ⻫斉 ⻬齐 ⻭歯 ⻮齿 ⻯竜 ⻰龙 ⻱龜 ' +
  '⻲亀 ⻳龟 ' +
  // Unicode takes the traditional form for this one.
  '⼾户'
const characters = new Map(alike.split(' ').map((pair) => [...pair] as [string, string]))

const accents = new Map([
  ['´', '\u0301'],
  ['ˆ', '\u0302'],
  ['˜', '\u0303'],
  ['¨', '\u0308'],
  ['˚', '\u030a'],
  ['ˇ', '\u030c'],
  ['`', '\u0300'],
  ['¯', '\u0304'],
  ['˘', '\u0306'],
  ['˙', '\u0307'],
])

/** Old fonts have no letters with accents: programs draw "´" over "e". In front of a word "`" may begin code. */
export function withAccents(text: string): string {
  return text.replace(/(?<!\d)[´ˆ˜¨˚ˇ¯˘˙][a-zı]|(?<=[a-z])`[aeiou]|(?<!\S)`a(?!\S)/gi, (drawn) => {
    const letter = drawn.slice(1).replace('ı', 'i') + accents.get(drawn.charAt(0))
    return letter.normalize().length === 1 ? letter.normalize() : drawn
  })
}

/** Large brackets are drawn in pieces, which had no place in Unicode when fonts got them. */
const pieces = '‾⏐⎯®©™⎛⎜⎝⎡⎢⎣⎧⎨⎩⎪⎮⎞⎟⎠⎤⎥⎦⎫⎬⎭'

/** Marks as they stand in level lines, for U+FE10 to U+FE19 and U+FE30 to U+FE44. */
const upright = `，、。：；！？〖〗…${' '.repeat(22)}‥—–＿〰（）｛｝〔〕【】《》〈〉「」『』`

/**
 * Fonts draw some characters and the parts that others consist of with one glyph, and browsers then write the part into
 * a PDF. It looks right, but no search finds it. Small capitals and digits of old styles become
 * usual ones. Leaves out what no document may hold.
 */
export function plainCharacters(text: string): string {
  return (
    text
      .replace(/[\uf721-\uf7fe]/g, (small) => String.fromCharCode(small.charCodeAt(0) & 0xff))
      .replace(/[\uf8e5-\uf8fe]/g, (piece) => pieces.charAt(piece.charCodeAt(0) - 0xf8e5))
      .replace(/[\ufe10-\ufe19\ufe30-\ufe44]/g, (turned) => upright.charAt(turned.charCodeAt(0) - 0xfe10))
      .replace(/[\u2e80-\u2fdf]/g, (part) => characters.get(part) ?? part.normalize('NFKC'))
      .replace(/[\u0080-\u009f]/g, (code) => western.charAt(code.charCodeAt(0) - 0x80))
      // Chinese Windows has a blank there. What else stands in this area only the font itself can show.
      .replaceAll('\ue5e5', '\u3000')
      .replace(/[\ue000-\uf8ff]/g, unknownCharacter)
      // biome-ignore lint/suspicious/noControlCharactersInRegex: they are codes of glyphs whose font doesn't name them
      .replace(/[\x01-\x08\x0b\x0c\x0e-\x1f]/g, unknownCharacter)
      .replace(/[^\t\n\r -\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu, '')
  )
}

/** Some programs write the codes of Western Windows where characters are asked for. */
const western = '€ ‚ƒ„…†‡ˆ‰Š‹Œ Ž  ‘’“”•–—˜™š›œ žŸ'

/** Formulas have letters of their own, which few fonts have. */
export function withUsualLetters(text: string): string {
  return text.replace(/[\u{1d400}-\u{1d7ff}]/gu, (letter) => letter.normalize('NFKC'))
}
