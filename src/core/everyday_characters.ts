/**
 * What a Chinese or Japanese code has from one leading byte to another. Each begins with the characters of everyday texts
 * and has the rare ones behind them.
 */
export function charactersIn(encoding: string, firstLead: number, lastLead: number, firstTrail = 0xa1): string {
  const rowLength = 0xff - firstTrail
  const bytes = Uint8Array.from({ length: 2 * (lastLead + 1 - firstLead) * rowLength }, (_, at) => {
    const place = at >> 1
    return at % 2 ? firstTrail + (place % rowLength) : firstLead + Math.floor(place / rowLength)
  })
  return new TextDecoder(encoding).decode(bytes)
}

/** The 3755 characters of GB 2312's first level in the order of their pinyin. */
export const everydayCharacters: string = charactersIn('gb18030', 0xb0, 0xd7).slice(0, 3755)
