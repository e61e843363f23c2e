/** The cloud drive has one name after another for its pages with shared files. */
const shareLink = /https:\/\/(?:[a-z\d-]+\.)*lan(?:zou[a-z]?|zn|zv|pv|pw)\.com\/\S+/i

export const sampleShareLink = 'https://wwx.lanzoux.com/…'

/** The first link to a shared file in what the user has pasted. */
export function shareLinkIn(text: string): string | undefined {
  return shareLink.exec(text)?.[0]
}
