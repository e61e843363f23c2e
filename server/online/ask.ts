import { setTimeout as pause } from 'node:timers/promises'
import type { Context } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { Agent, type Dispatcher, fetch, type Response as SourceAnswer } from 'undici'
import { type AnswerSource, answerSourceHeader, writeAnswerSource } from '@/core/answer_source'
import { dayInChina } from '@/core/dates'
import type { ServiceContext } from '../context'
import { type Database, transaction } from '../database/database'
import { userAgent } from '../headers'
import { guardedAgent, isPublicAddress } from '../relay/guarded_agent'
import { tokenDigest } from '../secrets'
import { askOutside } from '../visitor_turns'
import { type SourceAddresses, type SourceName, sources } from './sources'

/** A page that asks two sources in turn still hears within 8 seconds that both are away. */
const usualPatience = 3500
/** The page's client asks three times in a row: a failure answers all of them. */
const failureHolds = 10_000
const maxBytes = 5 * 1024 * 1024
const maxRedirects = 5
/** Characters that a source's older answers may take: some lists go on for thousands of pages. */
const mostStored = 2_000_000
/** `fetch` says that it works for a web page, and some free services answer no web pages. */
const withoutFetchMode: Dispatcher.DispatcherComposeInterceptor = (dispatch) => (options, handler) => {
  const { 'sec-fetch-mode': _, ...headers } = options.headers as Readonly<Record<string, string>>
  return dispatch({ ...options, headers }, handler)
}
/** The operator's sources may be at home. What they send us on to may not. */
const ownAgent = new Agent().compose(withoutFetchMode)
const publicAgent = guardedAgent(isPublicAddress, {}).compose(withoutFetchMode)

export interface Answer<T> {
  readonly answer: T
  readonly source: AnswerSource
}

interface Question<T> {
  /** What stands behind the source's address, with its query. A query alone joins one that the address may have, such as a key. */
  readonly path?: string
  /** Makes the page's answer of what the source sends. Throws when that is something else: it is then never stored. */
  readonly read: (text: string) => T
  readonly request?: {
    readonly method?: string
    readonly headers?: Readonly<Record<string, string>>
    readonly body?: string
  }
  /**
   * What the answer is stored under, where the path changes from day to day. False for questions that a user typed, and
   * for answers that shall be another one each time: those are never stored.
   */
  readonly stored?: string | false
  /** Milliseconds, for sources that have to think. Attempts of a page that waits less share the one answer. */
  readonly patience?: number
}

export type Ask = <T>(name: SourceName, question: Question<T>) => Promise<Answer<T>>

/** The source is away, or refuses with the status `answered`. */
export class SourceFailure extends HTTPException {
  constructor(
    name: SourceName,
    readonly answered?: number,
  ) {
    super(502, { message: `暂时连不上「${sources[name].title}」，请稍后重试` })
  }
}

/** Whether a source has nothing under the address. */
export function isUnknown(error: unknown): boolean {
  return error instanceof SourceFailure && error.answered === 404
}

export function notSet(name: SourceName): HTTPException {
  return new HTTPException(503, { message: `这项在线服务还没有设置（SOURCE_${name}）` })
}

interface KeptAnswer {
  readonly text: string
  readonly at: number
  /** What was asked for: another one is another day's, and never fresh. */
  readonly path: string | null
}

/** A question on its way. Whoever asks the same shares it, until its answer is stored. */
interface Asking {
  readonly text: Promise<string>
  readonly forget: () => void
  keeping?: Promise<void>
}

/** Asks the sources, one request at a time for each address. Their good answers outlive them for a while. */
export function openSources({ database }: ServiceContext, addresses: SourceAddresses): Ask {
  const running = new Map<string, Asking>()

  const lastOf = (source: SourceName, name: string): Promise<KeptAnswer | undefined> =>
    database
      .selectFrom('source_answers')
      .select(['text', 'at', 'path'])
      .where('source', '=', source)
      .where('question', '=', tokenDigest(name))
      .executeTakeFirst()

  const start = (name: SourceName, addresses: string, question: Question<unknown>) => {
    const { path = '', read, request, patience = usualPatience } = question
    // Not the question itself: what failed is held for a while, and a text to translate may be long.
    const key = tokenDigest(JSON.stringify([addresses, path, request]))
    const known = running.get(key)
    if (known) return known
    const signal = AbortSignal.timeout(patience)
    const asks = addresses.split(/\s+/).map((address) => async () => {
      const text = await textOf(await askSource(name, joined(address, path), signal, request))
      read(text) // throws when it is no answer: the next address may have one
      return text
    })
    const text = firstAnswer(asks, patience)
    const asking: Asking = { text, forget: () => running.delete(key) }
    running.set(key, asking)
    text.catch(() => setTimeout(asking.forget, failureHolds).unref())
    return asking
  }

  return async (name, question) => {
    const { path = '', read, stored = path } = question
    const { title, fresh = 0, kept = 0 } = sources[name]
    const address = addresses[name]
    if (!address) throw notSet(name)

    const isKept = stored !== false && kept > 0
    const answerOf = ({ text, at }: { text: string; at: number }, isKept = false) => ({
      answer: read(text),
      source: { name: title, at, kept: isKept },
    })
    const last = isKept ? await lastOf(name, stored) : undefined
    // A clock that was set back makes no answer fresh for ever.
    const age = last ? Math.abs(Date.now() - last.at) : Infinity
    const lastAnswer = (isKept: boolean) => {
      try {
        return last && answerOf(last, isKept)
      } catch {
        return undefined // stored by a version that read it otherwise
      }
    }
    // Much of what is asked for is today's: nobody wants yesterday's at ten past midnight.
    const isOfToday = last?.path === path && dayInChina(last.at) === dayInChina()
    const freshAnswer = age < fresh && isOfToday && lastAnswer(false)
    if (freshAnswer) return freshAnswer
    try {
      const { asking, text } = await askOutside(async () => {
        const asking = start(name, address, question)
        return { asking, text: await asking.text }
      })
      const next = { text, at: Date.now(), path }
      try {
        const answer = answerOf(next)
        // On a full disk the source is asked again the next time.
        if (isKept) asking.keeping ??= keepAnswer(database, name, stored, next, kept).catch(() => {})
        await asking.keeping
        return answer
      } finally {
        asking.forget()
      }
    } catch (error) {
      const keptAnswer = age < kept && lastAnswer(true)
      if (keptAnswer) return keptAnswer
      throw error instanceof SourceFailure ? error : new SourceFailure(name)
    }
  }
}

/**
 * What the first of a source's addresses answers that has something to say. Each has its share of the time for itself, and
 * may still answer while the next ones are asked.
 */
async function firstAnswer(asks: readonly (() => Promise<string>)[], patience: number): Promise<string> {
  const asked: Promise<string>[] = []
  for (const ask of asks) {
    asked.push(ask())
    const silence = pause(patience / asks.length, undefined, { ref: false })
    const answer = await Promise.race([Promise.any(asked).catch(() => undefined), silence])
    if (answer !== undefined) return answer
  }
  // Who knows that there is nothing tells more than who is away.
  return Promise.any(asked).catch(({ errors }: AggregateError) => Promise.reject(errors.find(isUnknown) ?? errors[0]))
}

/** Takes a new answer, and lets go of those that are too old or too many. */
function keepAnswer(
  database: Database,
  source: SourceName,
  name: string,
  answer: KeptAnswer,
  life: number,
): Promise<void> {
  return transaction(database, async (trx) => {
    const answers = trx.deleteFrom('source_answers').where('source', '=', source)
    const question = tokenDigest(name)
    await answers.where('question', '=', question).execute()
    await trx
      .insertInto('source_answers')
      .values({ source, question, ...answer })
      .execute()
    const all = await trx
      .selectFrom('source_answers')
      .select(({ fn }) => ['id', 'at', fn<number>('length', ['text']).as('size')])
      .where('source', '=', source)
      .orderBy('id', 'desc')
      .execute()
    let size = 0
    for (const { id, at, size: own } of all) {
      const isGone = Math.abs(answer.at - at) > life || size > mostStored
      if (isGone) await answers.where('id', '=', id).execute()
      size += own
    }
  })
}

/** What the first source says, or the second one while the first is away. Of two old answers the newer. */
export async function newest<T>(first: Promise<Answer<T>>, second: () => Promise<Answer<T>>): Promise<Answer<T>> {
  const answer = await first.catch(() => undefined)
  if (answer && !answer.source.kept) return answer
  const other = await second().catch(() => undefined)
  return other && other.source.at > (answer?.source.at ?? 0) ? other : first
}

/** The operator's address with what we ask behind it. */
export function joined(address: string, path: string): string {
  if (path.startsWith('/')) return address.replace(/\/$/, '') + path
  return address + (address.includes('?') ? path.replace('?', '&') : path)
}

/** Asks the operator's address. It may send on within itself and to the open internet, never to other machines at home. */
export async function askSource(
  name: SourceName,
  address: string,
  signal: AbortSignal,
  request?: Question<unknown>['request'],
): Promise<SourceAnswer> {
  const { origin } = new URL(address)
  let target = new URL(address)
  let cookie = ''
  for (let redirects = 0; redirects <= maxRedirects; redirects++) {
    const isOwn = target.origin === origin
    const dispatcher = isOwn ? ownAgent : publicAgent
    const headers = { 'user-agent': userAgent, ...request?.headers, ...(isOwn && cookie && { cookie }) }
    const answer = await fetch(target, { ...request, headers, signal, dispatcher, redirect: 'manual' })
    if (answer.ok) return answer
    await answer.body?.cancel()
    // Some sources refuse who comes without the cookie that they give with the refusal.
    const given = cookie ? [] : answer.headers.getSetCookie().map((text) => text.split(';')[0])
    cookie ||= given.join('; ')
    const next = answer.headers.get('location') ?? (given.length > 0 ? target : undefined)
    // What was posted is for the source alone.
    if (!next || request?.body) throw new SourceFailure(name, answer.status)
    target = new URL(next, target)
  }
  throw new SourceFailure(name)
}

/** Counts what is unpacked: a small file can hold a huge one. */
async function textOf({ body }: SourceAnswer): Promise<string> {
  const decoder = new TextDecoder()
  let text = ''
  let size = 0
  for await (const part of body ?? []) {
    size += part.length
    if (size > maxBytes) throw new Error('the answer is too large')
    text += decoder.decode(part, { stream: true })
  }
  return text + decoder.decode()
}

/** Sends an answer to the page with its source. */
export function send(c: Context, { answer, source }: Answer<object | string>): Response {
  const headers = { [answerSourceHeader]: writeAnswerSource(source) }
  return typeof answer === 'string' ? c.text(answer, 200, headers) : c.json(answer, 200, headers)
}
