/** What people choose from Word's symbol fonts for forms, lists and sums, each behind its place in hexadecimal digits. */
const fonts: Readonly<Record<string, string>> = {
  symbol:
    '44Δ 53Σ 57Ω 61α 62β 64δ 65ε 66φ 67γ 68η 6Cλ 6Dμ 70π 71θ 72ρ 73σ 74τ 77ω A3≤ A5∞ AB↔ AC← AD↑ AE→ AF↓ B0° B1± B3≥ B4× B8÷ B9≠ BB≈ CE∈ D6√ DE⇒ E5∑',
  wingdings: '6C● 6E■ 6F□ 71□ 75◆ A1○ A8□ AB★ D8➢ DF← E0→ E1↑ E2↓ E7← E8→ FB✗ FC✓ FD☒ FE☑',
  'wingdings 2': '4F✗ 50✓ 51☒ 52☑ 53☒ 54☒ A3□',
}

/** Any other sign of such a font becomes a dot: something stood there. */
export function symbolText(font = '', place = ''): string {
  const code = Number.parseInt(place, 16)
  const signs = fonts[font.toLowerCase()]
  // Their signs stand among the private characters, but may be named without.
  if (!signs && (code < 0xf000 || code > 0xf0ff)) return String.fromCharCode(code)
  const own = code & 0xff
  // Digits, spaces and the like are where they always are.
  if (own === 0x20 || (own < 0x40 && font === 'Symbol')) return String.fromCharCode(own)
  const sign = signs?.split(' ').find((sign) => Number.parseInt(sign.slice(0, 2), 16) === own)
  return sign?.slice(2) ?? '•'
}
