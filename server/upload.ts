import { createWriteStream, statfsSync } from 'node:fs'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import { Busboy } from '@fastify/busboy'
import type { Context } from 'hono'
import { FormatError } from '@/core/errors'
import { leaveTurn } from './visitor_turns'

/** A form with files, which lie in a folder of their own. */
export interface Upload {
  readonly fields: Readonly<Record<string, string>>
  readonly files: readonly UploadedFile[]
}

export interface StoredFile {
  /** As the user named it; for texts only, never for paths. */
  readonly name: string
  readonly path: string
}

interface UploadedFile extends StoredFile {
  /** What the form calls it. */
  readonly field: string
}

interface Limits {
  readonly files: number
  readonly bytes: number
  /** What is thrown when there are more. */
  readonly tooMany: Error
  readonly tooLarge: Error
  /** Hears how many bytes have come, and says why there is no room for them. */
  readonly refuse?: (bytes: number) => Error | undefined
}

const longestField = 16 * 1024
const mostFields = 20
/** What uploads leave free of the disk: the database and the results of running work lie there too. */
const spareBytes = 512 * 1024 * 1024

export function isForm(c: Context): boolean {
  return /^multipart\/form-data\b/i.test(c.req.header('Content-Type') ?? '')
}

/** Whether what is still to come has no room. */
export function isDiskFull(folder: string, coming = 0): boolean {
  const { bavail, bsize } = statfsSync(folder)
  return bavail * bsize - coming < spareBytes
}

/** Writes the files of a request to the disk as they arrive: whole they would fill the memory. */
export async function receiveUpload(c: Context, folder: string, limits: Limits): Promise<Upload> {
  leaveTurn()
  const noRoom = new FormatError('服务器的磁盘快满了，暂时不能接收文件，请稍后重试')
  if (isDiskFull(folder, Number(c.req.header('Content-Length') ?? 0))) throw noRoom
  const fields: Record<string, string> = {}
  const files: UploadedFile[] = []
  const written: Promise<void>[] = []
  const broken = new AbortController()
  let size = 0

  const form = new Busboy({
    headers: { 'content-type': c.req.header('Content-Type') ?? '' },
    // Parts that are neither a field nor a file count too.
    limits: { files: limits.files, fields: mostFields, parts: limits.files + mostFields + 1, fieldSize: longestField },
  })
  const refuse = () => void form.destroy(new FormatError('提交的内容太长'))
  form.on('filesLimit', () => form.destroy(limits.tooMany))
  form.on('fieldsLimit', refuse)
  form.on('partsLimit', refuse)
  form.on('field', (name, value, _nameCut, isCut) => {
    if (isCut) refuse()
    fields[name] = value
  })
  form.on('file', (field, content, name) => {
    const path = join(folder, String(files.length))
    files.push({ field, name: name ?? '', path })
    content.on('data', (part: Buffer) => {
      size += part.length
      if (size > limits.bytes) form.destroy(limits.tooLarge)
      // Others may be filling it at the same time.
      const refusal = isDiskFull(folder) ? noRoom : limits.refuse?.(part.length)
      if (refusal) form.destroy(refusal)
    })
    const writing = pipeline(content, createWriteStream(path), { signal: broken.signal })
    written.push(writing.catch((error) => void form.destroy(error)))
  })
  try {
    await pipeline(Readable.fromWeb(c.req.raw.body as ReadableStream), form)
  } catch (error) {
    // The file that was coming would stay open, and keep its room on the disk.
    broken.abort()
    const isCutOff = /^Unexpected end/.test((error as Error).message)
    throw isCutOff ? new FormatError('文件没有传完，请重试') : error
  } finally {
    await Promise.all(written)
  }
  return { fields, files }
}
