import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import { isForm, receiveUpload } from '../upload'
import { work } from '../work'
import { callOutside, outsideGateway } from './outside_gateway'
import { openResults } from './results'

const mostMilliseconds = 230_000
const uploadLimits = {
  files: 20,
  bytes: 300 * 1024 * 1024,
  tooMany: new FormatError('一次最多处理 20 个文件'),
  tooLarge: new FormatError('所选文件合计超过 300 MB，请减少数量后重试'),
}

/**
 * Functions that make files of files, for users who are signed in. They come as a form whose `apiKey` names the
 * function; the answer names the result, which `/api/v1/http/cors?url=` gives once.
 */
export function fileFunctions(
  context: ServiceContext,
  sessions: Pick<Sessions, 'of'>,
  outside = outsideGateway(),
): Hono {
  const results = openResults(context, outside.isAllowed)
  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof HTTPException) return c.json({ code: error.status, message: error.message }, error.status)
    if (error instanceof FormatError) return c.json({ code: 422, message: error.message })
    context.print(`文件处理出错：${error.message}`)
    return c.json({ code: 500, message: '处理失败，请换一个文件重试' })
  })
  routes.route('/', results.routes)
  routes.post('/api/functions/call', async (c, next) => {
    if (!isForm(c)) return next()
    await sessions.of(c)
    return results.withFolder(async (folder) => {
      const upload = await receiveUpload(c, folder, uploadLimits)
      const signal = AbortSignal.any([c.req.raw.signal, AbortSignal.timeout(mostMilliseconds)])
      const name = upload.fields.apiKey ?? ''
      if (outside.address && outside.keys.has(name)) {
        return c.json(await callOutside(outside, upload, results.pointTo, signal))
      }
      const result = await work('pdf', [name, upload, folder], signal)
      return c.json({
        code: 0,
        message: 'success',
        data: { url: await results.keep(result.path), filename: result.name },
      })
    })
  })
  return routes
}
