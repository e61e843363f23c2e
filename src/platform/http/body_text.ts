/** An answer's body as text in its own charset. Bytes that are no text of it become "�"; this never fails. */
export function bodyText(bytes: Uint8Array, contentType: string): string {
  const decoder =
    decoderFor(charsetOfMark(bytes)) ?? decoderFor(charsetIn(contentType)) ?? decoderFor(charsetInside(bytes))
  return (decoder ?? new TextDecoder()).decode(bytes)
}

function decoderFor(charset: string | undefined): TextDecoder | undefined {
  try {
    return charset === undefined ? undefined : new TextDecoder(charset)
  } catch {
    // A name that nobody knows tells nothing.
    return undefined
  }
}

/** A byte order mark is right even where the header says something else. */
function charsetOfMark([first, second, third]: Uint8Array): string | undefined {
  if (first === 0xfe && second === 0xff) return 'utf-16be'
  if (first === 0xff && second === 0xfe) return 'utf-16le'
  return first === 0xef && second === 0xbb && third === 0xbf ? 'utf-8' : undefined
}

/** Pages, XML and style sheets name their charset near their beginning. */
function charsetInside(bytes: Uint8Array): string | undefined {
  const start = new TextDecoder('latin1').decode(bytes.subarray(0, 1024))
  return /<meta\s[^>]*charset[^>]*>|<\?xml\s[^>]*\?>|^@charset[^;]*;/i.exec(start)?.map(charsetIn)[0]
}

function charsetIn(text: string): string | undefined {
  return /(?:charset|encoding)\s*(?:=\s*)?(?:["']\s*)?([\w:.-]+)/i.exec(text)?.[1]
}
