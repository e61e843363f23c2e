import { Hono } from 'hono'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import { bodyObject, shortBody, textOf } from '../requests'
import { currencyRates } from './currency'
import { fileFunctions } from './file_functions'

/** What a function gives: its data, or why there are none. */
export type FunctionAnswer = { readonly data: unknown } | { readonly code: number; readonly message: string }

/** Functions by the name that a call gives as its `apiKey`. */
export function functionsGateway(context: ServiceContext, sessions: Pick<Sessions, 'of'>): Hono {
  const functions: Readonly<Record<string, (data: unknown) => Promise<FunctionAnswer>>> = {
    currency: currencyRates(context),
  }
  const routes = new Hono().route('/', fileFunctions(context, sessions))
  return routes.post('/api/functions/call', shortBody, async (c) => {
    const { apiKey, data } = await bodyObject(c)
    const name = textOf(apiKey)
    const call = Object.hasOwn(functions, name) ? functions[name] : undefined
    if (!call) return c.json({ code: 404, message: '本机服务没有这项功能' })
    const answer = await call(data)
    return c.json('data' in answer ? { code: 0, message: 'success', ...answer } : answer)
  })
}
