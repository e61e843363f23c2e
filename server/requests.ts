import type { Context, ErrorHandler, MiddlewareHandler } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject } from '@/core/plain_object'
import type { ServiceContext } from './context'
import { receiveBody } from './visitor_turns'

/** Stands before every handler that reads a body. Whoever is slow to send one holds up nobody behind the same address. */
function wholeBody(maxSize: number, tooLong: string, kind: 'bodies' | 'pictures'): MiddlewareHandler {
  const limit = bodyLimit({
    maxSize,
    onError: () => {
      throw new HTTPException(413, { message: tooLong })
    },
  })
  return async (c, next) => {
    await receiveBody(async () => limit(c, async () => void (await c.req.arrayBuffer())), kind)
    return next()
  }
}

/** For JSON and other texts. */
export const shortBody = wholeBody(256 * 1024, '提交的内容太长', 'bodies')

/** For a few fields. Thousands of them may wait in a queue. */
export const fieldsBody = wholeBody(16 * 1024, '提交的内容太长', 'bodies')

export function pictureBody(maxSize: number, tooLarge: string): MiddlewareHandler {
  return wholeBody(maxSize, tooLarge, 'pictures')
}

/** The JSON object that a request carries; anything else counts as an empty one. */
export async function bodyObject(c: Context): Promise<Record<string, unknown>> {
  const body: unknown = await c.req.json().catch(() => undefined)
  return isPlainObject(body) ? body : {}
}

export function bearerToken(c: Context): string {
  return /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1] ?? ''
}

/** The network address that a request comes from. */
export function clientAddress(c: Context): string {
  return c.get('visitor') ?? 'local'
}

/** Tells who runs the server what failed. That whoever asked has left is no failure. */
export function printFault({ print }: ServiceContext, c: Context, service: string, { message }: Error): void {
  if (!c.req.raw.signal.aborted) print(`${service}出错：${message}`)
}

/** Answers what a service throws: a refusal as `{ detail }` with its status. */
export function withDetail(context: ServiceContext): ErrorHandler {
  return (error, c) => {
    if (error instanceof HTTPException) return c.json({ detail: error.message }, error.status)
    printFault(context, c, '云服务', error)
    return c.json({ detail: '服务暂时出错，请稍后再试' }, 500)
  }
}
