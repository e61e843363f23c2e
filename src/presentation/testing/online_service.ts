import { vi } from 'vitest'
import { type AnswerSource, answerSourceHeader, writeAnswerSource } from '@/core/answer_source'

interface PlayedAnswer {
  /** Texts and files are sent as they are, anything else as JSON. */
  readonly body: unknown
  readonly status?: number
  readonly source?: AnswerSource
}

/**
 * Plays the local server for a page: answers each path as given, now or later, and all others as it does when a source is
 * away. Gives the addresses that were asked.
 */
export function playOnlineService(
  answers: Readonly<Record<string, (url: URL) => PlayedAnswer | Promise<PlayedAnswer>>>,
): readonly string[] {
  const asked: string[] = []
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (address: string | URL) => {
    const url = new URL(address, location.href)
    // The page's own files.
    if (url.protocol === 'blob:') return fetch(address)
    asked.push(url.pathname + url.search)
    const answer = await answers[url.pathname]?.(url)
    if (!answer) return Response.json({ detail: '暂时连不上来源，请稍后重试' }, { status: 502 })
    const { body, status, source } = answer
    const head = { status, headers: source && { [answerSourceHeader]: writeAnswerSource(source) } }
    return typeof body === 'string' || body instanceof Blob ? new Response(body, head) : Response.json(body, head)
  })
  return asked
}
