import { request } from 'undici'
import { giveUp } from '../answer_body'

const maxRedirects = 20
/** Notes such as "103 Early Hints" that a site may send before its answer. Some never stop, which would keep the server busy. */
const mostNotes = 20

/** An answer, and the address where it was found. */
export type FollowedAnswer = Awaited<ReturnType<typeof follow>>

/** Asks a site, and whomever it sends on to. The dispatcher checks each of them as it does the first one. */
export async function follow(address: string, options: Parameters<typeof request>[1]) {
  let url = address
  for (let redirects = 0; ; redirects++) {
    const answer = await request(url, { ...options, onInfo: fewNotes() })
    const { location } = answer.headers
    const isRedirect = [301, 302, 303, 307, 308].includes(answer.statusCode)
    if (!isRedirect || !location || redirects === maxRedirects) return { ...answer, url }
    giveUp(answer.body)
    // Some sites write Chinese as it stands.
    url = new URL(Buffer.from(String(location), 'latin1').toString(), url).href
  }
}

/** Counts the notes of a request, which ends with one too many. */
export function fewNotes(): () => void {
  let notes = 0
  return () => {
    notes++
    if (notes > mostNotes) throw new Error('the site sends notes in place of an answer')
  }
}
