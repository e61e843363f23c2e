/** Parts of characters, and the characters that look like them, as Unicode's list of equivalent ideographs has them. */
const alike =
  '⺁厂 ⺂乛 ⺃乚 ⺄乙 ⺅亻 ⺆冂 ⺇𠘨 ⺈刀 ⺉刂 ⺊卜 ⺋㔾 ⺌小 ⺍小 ⺎兀 ⺏尣 ⺐尢 ⺑𡯂 ⺒巳 ⺓幺 ⺔彑 ⺕彐 ⺖忄 ⺗心 ⺘扌 ⺙攵 ⺛旡 ⺜日 ⺝月 ' +
  '⺞歺 ⺟母 ⺠民 ⺡氵 ⺢氺 ⺣灬 ⺤爫 ⺥爫 ⺦丬 ⺧牛 ⺨犭 ⺩王 ⺪𤴔 ⺫目 ⺬示 ⺭礻 ⺮𥫗 ⺯糹 ⺰纟 ⺱罓 ⺲罒 ⺳㓁 ⺴冗 ⺵𦉫 ⺶羊 ⺷𦍌 ⺸𦍋 ⺹耂 ' +
  '⺺肀 ⺻聿 ⺼肉 ⺽𦥑 ⺾艹 ⺿艹 ⻀艹 ⻁虎 ⻂衤 ⻃覀 ⻄西 ⻅见 ⻆角 ⻇𧢲 ⻈讠 ⻉贝 ⻊𧾷 ⻋车 ⻌辶 ⻍辶 ⻎辶 ⻏邑 ⻐钅 ⻑長 ⻒镸 ⻓长 ⻔门 ⻕𨸏 ' +
  '⻖阝 ⻗雨 ⻘青 ⻙韦 ⻚页 ⻛风 ⻜飞 ⻝食 ⻞𩙿 ⻟飠 ⻠饣 ⻡𩠐 ⻢马 ⻣骨 ⻤鬼 ⻥鱼 ⻦鸟 ⻧卤 ⻨麦 ⻩黄 ⻪黾 ⻫斉 ⻬齐 ⻭歯 ⻮齿 ⻯竜 ⻰龙 ⻱龜 ' +
  '⻲亀 ⻳龟'
const characters = new Map(alike.split(' ').map((pair) => [...pair] as [string, string]))

const accents = new Map([
  ['´', '\u0301'],
  ['ˆ', '\u0302'],
  ['˜', '\u0303'],
  ['¨', '\u0308'],
  ['˚', '\u030a'],
  ['ˇ', '\u030c'],
  ['`', '\u0300'],
])

/** Old fonts have no letters with accents: programs draw "´" over "e". In front of a word "`" may begin code. */
export function withAccents(text: string): string {
  return text.replace(/(?<!\d)[´ˆ˜¨˚ˇ][a-zı]|(?<=[a-z])`[aeiou]|(?<!\S)`a(?!\S)/gi, (drawn) => {
    const letter = drawn.slice(1).replace('ı', 'i') + accents.get(drawn.charAt(0))
    return letter.normalize().length === 1 ? letter.normalize() : drawn
  })
}

/**
 * Fonts draw some characters and the parts that others consist of with one glyph, and browsers then write the part into
 * a PDF. It looks right, but no search finds it. Leaves out what no document may hold.
 */
export function plainCharacters(text: string): string {
  return text
    .replace(/[\u2e80-\u2eff]/g, (part) => characters.get(part) ?? part)
    .replace(/[\u2f00-\u2fdf]/g, (part) => part.normalize('NFKC'))
    .replace(/[^\t\n\r -\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu, '')
}

const oddSigns = new Map(
  [...'%☎*☛+☞H★l●n■s▲t▼u◆w◗¨♣©♦ª♥«♠¬①\u00ad②®③¯④°⑤±⑥²⑦³⑧´⑨µ⑩μ⑩Õ→Ö↔×↕'.matchAll(/(.)(.)/g)].map(
    ([, typed = '', sign = '']) => [typed, sign] as const,
  ),
)

/** What the letters of a Dingbats font look like: "4" is "✔". Unicode has most of these signs in the font's order. */
export function drawnSigns(text: string): string {
  return text.replace(/[!-~\u00a1-\u00feμ]/g, (letter) => {
    const code = letter.charCodeAt(0)
    return oddSigns.get(letter) ?? String.fromCharCode(0x2700 + code - (code > 0x7f ? 0x40 : 0x20))
  })
}

const digits = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine']

/** Of variants such as "four.oldstyle" the reader gives only the number in the font, which is no character. */
export function withVariants(text: string, glyphNames: readonly (string | undefined)[]): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
  return text.replace(/[\0-\x1f\x7f-\x9f]/g, (code) => {
    const [name = ''] = glyphNames[code.charCodeAt(0)]?.split('.') ?? []
    if (digits.includes(name)) return String(digits.indexOf(name))
    return name.length === 1 ? name : code
  })
}
