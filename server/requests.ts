import type { Context, ErrorHandler } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject } from '@/core/plain_object'
import type { ServiceContext } from './context'

/** Stands before every handler that reads JSON. */
export const shortBody = bodyLimit({
  maxSize: 256 * 1024,
  onError: () => {
    throw new HTTPException(413, { message: '提交的内容太长' })
  },
})

/** The JSON object that a request carries; anything else counts as an empty one. */
export async function bodyObject(c: Context): Promise<Record<string, unknown>> {
  const body: unknown = await c.req.json().catch(() => undefined)
  return isPlainObject(body) ? body : {}
}

export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : ''
}

export function bearerToken(c: Context): string {
  return /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1] ?? ''
}

/** The network address that a request comes from; headers about it could be made up. */
export function clientAddress(c: Context): string {
  return c.env?.incoming?.socket?.remoteAddress ?? 'local'
}

/** Answers what a service throws: a refusal as `{ detail }` with its status. */
export function withDetail({ print }: ServiceContext): ErrorHandler {
  return (error, c) => {
    if (error instanceof HTTPException) return c.json({ detail: error.message }, error.status)
    print(`云服务出错：${error.message}`)
    return c.json({ detail: '服务暂时出错，请稍后再试' }, 500)
  }
}
