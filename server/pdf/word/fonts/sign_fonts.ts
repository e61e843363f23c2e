import { drawing, unknownCharacter } from './complete_fonts'

/** Fonts of signs, whose letters look like none: by their names, each with what it shows for a letter. */
const signFonts: readonly (readonly [font: RegExp, signOf: (letter: string) => string])[] = [
  [/dingbats|D050000L/i, dingbat],
  [/wingdings.?2/i, signsOf('O✗P✓Q☒R☑S☒T☒£☐¢■\u0097●—●\u0098•˜•')],
  [
    /wingdings(?!.?3)/i,
    signsOf(
      '"✂(☎)✆*✉6⌛?✍A✌E☜F☞G☝H☟J☺L☹N☠Q✈R☼T❄V✞X✠Y✡[☯l●m❍n■o□p◻q❑r❒s◆t⧫u◆v❖w◆x⌧z⌘\u009f•Ÿ•¡○¤◉¥◎¦○§▪¨◻ª✦«★¬✶\u00ad✴®✹¯✵±⌖µ✪¶✰' +
        'Ø➢ß←à→á↑â↓ã↖ä↗å↙æ↘ç⬅è➔é⬆ê⬇ï⇦ð⇨ñ⇧ò⇩ó⇔ô⇕û✗ü✓ý☒þ☑' +
        '\u0080⓪\u0081①\u0082②\u0083③\u0084④\u0085⑤\u0086⑥\u0087⑦\u0088⑧\u0089⑨\u008a⑩' +
        '\u008b⓿\u008c❶\u008d❷\u008e❸\u008f❹\u0090❺\u0091❻\u0092❼\u0093❽\u0094❾\u0095❿',
    ),
  ],
]

/** Fonts of icons, which use the same place. */
const iconFont = /awesome|icon|fontello/i

/** A text with what its font shows for it: in Wingdings "ü" is "✓", in Dingbats "4" is "✔". */
export function shownSigns(text: string, font: string): string {
  if (iconFont.test(font)) return text.replace(/[\ue000-\uf8ff]/g, drawing)
  const [, signOf] = signFonts.find(([name]) => name.test(font)) ?? []
  // Such fonts keep their codes in a place of their own.
  const letters = text.replace(/[\uf020-\uf0ff]/g, (code) => {
    const letter = String.fromCharCode(code.charCodeAt(0) & 0xff)
    if (signOf) return letter
    return /symbol/i.test(font) ? symbols.charAt(letter.charCodeAt(0) - 0x20) : (bullets[letter] ?? letter)
  })
  return signOf ? letters.replace(/[!-~\u0080-\u00ffμŸ—˜]/g, signOf) : letters
}

function signsOf(pairs: string): (letter: string) => string {
  const signs = new Map([...pairs.matchAll(/(.)(.)/g)].map(([, letter = '', sign = '']) => [letter, sign]))
  return (letter) => signs.get(letter) ?? unknownCharacter
}

/** What Word takes from the Symbol font also where another one is named. */
const bullets: Readonly<Record<string, string>> = { '·': '•', '§': '▪' }

/** The letters of the Symbol font, from the space on. */
const symbols =
  ' !∀#∃%&∋()∗+,−./0123456789:;<=>?≅ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ[∴]⊥_‾αβχδεφγηιϕκλμνοπθρστυϖωξψζ{|}∼ ' +
  ' '.repeat(32) +
  '€ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂•÷≠≡≈…⏐⎯↵ℵℑℜ℘⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√⋅¬∧∨⇔⇐⇑⇒⇓◊〈®©™∑⎛⎜⎝⎡⎢⎣⎧⎨⎩⎪ 〉∫⌠⎮⌡⎞⎟⎠⎤⎥⎦⎫⎬⎭ '

const oddSigns = new Map(
  [...'%☎*☛+☞H★l●n■s▲t▼u◆w◗¨♣©♦ª♥«♠¬①\u00ad②®③¯④°⑤±⑥²⑦³⑧´⑨µ⑩μ⑩Õ→Ö↔×↕'.matchAll(/(.)(.)/g)].map(
    ([, typed = '', sign = '']) => [typed, sign] as const,
  ),
)

/** Unicode has most of these signs in the font's order. */
function dingbat(letter: string): string {
  const code = letter.charCodeAt(0)
  return oddSigns.get(letter) ?? String.fromCharCode(0x2700 + code - (code > 0x7f ? 0x40 : 0x20))
}
