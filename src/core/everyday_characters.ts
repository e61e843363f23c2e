const firstRow = 0xb0
const rowLength = 94

/** The 3755 characters of GB 2312's first level, which are those of everyday texts, in the order of their pinyin. */
export const everydayCharacters: string = new TextDecoder('gb18030').decode(
  Uint8Array.from({ length: 2 * 3755 }, (_, at) => {
    const place = at >> 1
    return at % 2 ? 0xa1 + (place % rowLength) : firstRow + Math.floor(place / rowLength)
  }),
)
