/** A text as it stands in HTML or SVG, between tags as well as between double quotes. */
export function escapeMarkup(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;')
}

const characters: Readonly<Record<string, string>> = { amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ', '#39': "'" }

/** What is left of a piece of HTML without its tags. */
export function plainTextOfMarkup(markup: string): string {
  const text = markup.replace(/<[^>]*>/g, '')
  return text.replace(/&(amp|lt|gt|quot|nbsp|#39);/g, (_, name: string) => characters[name] ?? '').trim()
}

/** What is no character reference, or one to an unknown name, stays as it is. */
export async function decodeHtmlEntities(text: string): Promise<string> {
  // All the names that HTML knows.
  const { decodeHTMLStrict } = await import('entities')
  return text.replace(/&#?\w+;/g, (reference) => {
    const character = decodeHTMLStrict(reference)
    return character === '\ufffd' ? reference : character
  })
}
