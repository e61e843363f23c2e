import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { textOf } from '@/core/plain_object'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import type { Ask } from '../online/ask'
import type { FindMedia } from '../online/published_media'
import { bodyObject, clientAddress, shortBody } from '../requests'
import { currencyRates } from './currency'
import { fileFunctions } from './file_functions'
import type { FunctionAnswer } from './function_answer'
import { livePhotoLink } from './live_photo_link'
import { outsideGateway } from './outside_gateway'

/** Functions by the name that a call gives as its `apiKey`. */
export function functionsGateway(
  context: ServiceContext,
  sessions: Pick<Sessions, 'of'>,
  ask: Ask,
  findMedia: FindMedia,
): Hono {
  const outside = outsideGateway()
  const functions: Readonly<Record<string, (data: unknown, owner: string) => Promise<FunctionAnswer | Response>>> = {
    currency: currencyRates(ask),
    'live-photo-link': livePhotoLink(outside, findMedia),
  }
  const routes = new Hono().route('/', fileFunctions(context, sessions, outside))
  return routes.post('/api/functions/call', shortBody, async (c) => {
    const { apiKey, data } = await bodyObject(c)
    const name = textOf(apiKey)
    const call = Object.hasOwn(functions, name) ? functions[name] : undefined
    if (!call) return c.json({ code: 404, message: '本机服务没有这项功能' })
    const answer = await call(data, clientAddress(c)).catch(refusal)
    if (answer instanceof Response) return answer
    return c.json('data' in answer ? { code: 0, message: 'success', ...answer } : answer)
  })
}

function refusal(error: unknown): FunctionAnswer {
  if (error instanceof HTTPException) return { code: error.status, message: error.message }
  throw error
}
