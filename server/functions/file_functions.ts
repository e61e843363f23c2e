import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import type { WorkState } from '../heavy_work/quick_first'
import { runJob } from '../heavy_work/run_job'
import { clientAddress, printFault } from '../requests'
import { isForm, receiveUpload, type Upload } from '../upload'
import { callOutside, type OutsideGateway } from './outside_gateway'
import { patientReply } from './patient_reply'
import { openResults } from './results'

/** Pages wait a little longer. */
const mostMilliseconds = 170_000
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
export function fileFunctions(context: ServiceContext, sessions: Pick<Sessions, 'of'>, outside: OutsideGateway): Hono {
  const results = openResults(context, outside.isAllowed)
  const routes = new Hono()
  const refusal = (c: Context, error: Error) => {
    if (error instanceof FormatError) return { code: 422, message: error.message }
    if (error.name === 'TimeoutError') return { code: 422, message: '文件内容过多，处理超时，已停止。请拆分后重试' }
    printFault(context, c, '文件处理', error)
    return { code: 500, message: '处理失败，请换一个文件重试' }
  }
  routes.onError((error, c) => {
    if (error instanceof HTTPException) return c.json({ code: error.status, message: error.message }, error.status)
    return c.json(refusal(c, error))
  })
  routes.route('/', results.routes)

  const run = async (c: Context, upload: Upload, folder: string, hear: (state: WorkState) => void) => {
    const { signal } = c.req.raw
    const name = upload.fields.apiKey ?? ''
    if (outside.address && outside.keys.has(name)) {
      hear('working')
      const inTime = AbortSignal.any([signal, AbortSignal.timeout(mostMilliseconds)])
      return callOutside(outside, upload, results.pointTo, inTime)
    }
    const result = await runJob('pdf', [name, upload, folder], {
      most: mostMilliseconds,
      owner: clientAddress(c),
      signal,
      hear,
    })
    const { path, name: filename, remark } = result
    return { code: 0, message: 'success', data: { url: await results.keep(path, clientAddress(c)), filename, remark } }
  }
  routes.post('/api/functions/call', async (c, next) => {
    if (!isForm(c)) return next()
    await sessions.of(c)
    const folder = await results.lendFolder(clientAddress(c))
    try {
      const upload = await receiveUpload(c, folder, uploadLimits)
      return patientReply(c, (hear) =>
        run(c, upload, folder, hear)
          .catch((error) => refusal(c, error))
          .finally(() => results.takeBack(folder)),
      )
    } catch (error) {
      await results.takeBack(folder)
      throw error
    }
  })
  return routes
}
