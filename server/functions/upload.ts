import { createWriteStream } from 'node:fs'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import { Busboy } from '@fastify/busboy'
import type { Context } from 'hono'
import { FormatError } from '@/core/errors'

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

const mostFiles = 20
const mostBytes = 300 * 1024 * 1024
const longestField = 16 * 1024

export function isForm(c: Context): boolean {
  return /^multipart\/form-data\b/i.test(c.req.header('Content-Type') ?? '')
}

/** Writes the files of a request to the disk as they arrive: whole they would fill the memory. */
export async function receiveUpload(c: Context, folder: string): Promise<Upload> {
  const fields: Record<string, string> = {}
  const files: UploadedFile[] = []
  const written: Promise<void>[] = []
  let size = 0

  const form = new Busboy({
    headers: { 'content-type': c.req.header('Content-Type') ?? '' },
    limits: { files: mostFiles, fields: 20, fieldSize: longestField },
  })
  const refuse = (message: string) => form.destroy(new FormatError(message))
  form.on('filesLimit', () => refuse(`一次最多处理 ${mostFiles} 个文件`))
  form.on('field', (name, value, _nameCut, isCut) => {
    if (isCut) refuse('提交的内容太长')
    fields[name] = value
  })
  form.on('file', (field, content, name) => {
    const path = join(folder, String(files.length))
    files.push({ field, name: name ?? '', path })
    content.on('data', (part: Buffer) => {
      size += part.length
      if (size > mostBytes) refuse('所选文件合计超过 300 MB，请减少数量后重试')
    })
    written.push(pipeline(content, createWriteStream(path)).catch((error) => void form.destroy(error)))
  })
  await pipeline(Readable.fromWeb(c.req.raw.body as ReadableStream), form)
  await Promise.all(written)
  return { fields, files }
}
