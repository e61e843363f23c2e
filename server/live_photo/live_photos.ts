import { createReadStream } from 'node:fs'
import { join } from 'node:path'
import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import { isPlainObject, textOf } from '@/core/plain_object'
import { answerBody } from '../answer_body'
import type { ServiceContext } from '../context'
import { bodyObject, clientAddress, printFault, shortBody } from '../requests'
import { isForm, receiveUpload } from '../upload'
import { openLivePhotoJobs, type RefuseBytes } from './live_photo_jobs'

const mostItems = 9
const uploadLimits = {
  files: mostItems,
  bytes: 500 * 1024 * 1024,
  tooMany: new FormatError(`一次最多 ${mostItems} 个素材`),
  tooLarge: new HTTPException(413, { message: '素材太大，合计不能超过 500 MB' }),
}
const results = '/api/v1/live-photo/results'

/** Makes live photos of what comes as a form, and tells how a job stands. Needs no session. */
export function livePhotos(context: ServiceContext): Hono {
  const jobs = openLivePhotoJobs(context)
  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof HTTPException) return c.json({ code: error.status, message: error.message }, error.status)
    if (error instanceof FormatError) return c.json({ code: 422, message: error.message }, 422)
    printFault(context, c, '实况服务', error)
    return c.json({ code: 500, message: '服务开小差了，请稍后重试' }, 500)
  })

  routes.post('/api/v1/live-photo/call', async (c, next) => {
    if (!isForm(c)) return next()
    const size = Number(c.req.header('Content-Length') ?? 0)
    if (size > uploadLimits.bytes + 1024 * 1024) throw uploadLimits.tooLarge
    const id = await jobs.add(clientAddress(c), size, (folder, refuse) => receiveMaterial(c, folder, refuse))
    return c.json({ code: 0, message: 'success', data: { id } }, 202)
  })

  routes.post('/api/v1/live-photo/call', shortBody, async (c) => {
    const { data } = await bodyObject(c)
    const id = textOf(isPlainObject(data) && data.job_id)
    const { status, progress, error } = jobs.find(id)
    const links = { live_url: `${results}/${id}/live.jpg`, cover_url: `${results}/${id}/cover.jpg` }
    const result = status === 'succeeded' ? { android: links } : undefined
    return c.json({
      code: 0,
      message: 'success',
      data: { status, progress: Math.round(progress * 100), error, result },
    })
  })

  routes.get(`${results}/:id/:file{(live|cover)\\.jpg}`, (c) => {
    const { folder, status } = jobs.find(c.req.param('id'))
    if (status !== 'succeeded') return c.notFound()
    const file = answerBody(createReadStream(join(folder, c.req.param('file'))))
    return c.body(file, 200, { 'Content-Type': 'image/jpeg', 'Cache-Control': 'no-store' })
  })
  return routes
}

async function receiveMaterial(c: Context, folder: string, refuse: RefuseBytes) {
  const { files, fields } = await receiveUpload(c, folder, { ...uploadLimits, refuse })
  if (files.length === 0) throw new FormatError('请先选择素材')
  return { paths: files.map(({ path }) => path), time: exifTime(offsetOf(fields.options)) }
}

/** Minutes that the sender's clock is ahead of UTC. */
function offsetOf(options = ''): number {
  try {
    const { tz_offset } = JSON.parse(options)
    return Number.isInteger(tz_offset) && Math.abs(tz_offset) <= 14 * 60 ? tz_offset : 0
  } catch {
    return 0
  }
}

/** Now, as a camera writes it: albums sort by this. */
function exifTime(offset: number): Record<string, string> {
  const [date = '', time = ''] = new Date(Date.now() + offset * 60_000).toISOString().split(/[T.]/)
  const [hours, minutes] = [Math.abs(offset) / 60, Math.abs(offset) % 60].map((part) =>
    String(Math.floor(part)).padStart(2, '0'),
  )
  return {
    DateTimeOriginal: `${date.replaceAll('-', ':')} ${time}`,
    OffsetTimeOriginal: `${offset < 0 ? '-' : '+'}${hours}:${minutes}`,
  }
}
