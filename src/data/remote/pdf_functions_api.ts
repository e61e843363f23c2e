import { ServiceOrigins } from '@/core/env/build_settings'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { exchangeFile, TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import type { CallState } from '@/platform/http/upload_form'
import { type FunctionResult, readFunctionResult } from './function_result'
import { callWithFiles } from './functions_client'
import { TesselBackendApiException } from './tessel_backend_api'

/** What a user reads when a call fails, and how long it may take. */
interface CallWords {
  readonly work: string
  readonly late: string
  readonly seconds: number
}

/** Files and settings for one function, ready to be sent. */
export interface PdfCall extends CallWords {
  readonly form: FormData
}

const processing: CallWords = { work: '处理', late: '处理超时，请减少文件数量或体积后重试', seconds: 240 }
const converting: CallWords = { work: '转换', late: '转换超时，请缩小文件或稍后重试', seconds: 180 }

/** The texts stand before the files: the gateway knows what to do before these arrive. */
function callOf(
  apiKey: string,
  part: string,
  files: readonly File[],
  fields: Readonly<Record<string, string>> = {},
  words = processing,
): PdfCall {
  const form = new FormData()
  for (const [name, text] of Object.entries({ apiKey, ...fields })) form.append(name, text)
  // Without their types: the gateway looks at what they hold.
  for (const file of files) form.append(part, new Blob([file]), file.name)
  return { ...words, form }
}

export const mergePdfs = (files: readonly File[]) => callOf('pdf-merge', 'files[]', files)

/** One file for each page. */
export const splitPdf = (file: File) => callOf('pdf-split', 'file', [file])

export const compressPdf = (file: File, quality: string) => callOf('pdf-compress', 'file', [file], { quality })

export const encryptPdf = (file: File, password: string) => callOf('pdf-encrypt', 'pdf', [file], { password })

/** On the pages of a list such as "1,3,5"; on all when it is empty. */
export const addWatermark = (file: File, watermark: string, pages: string) =>
  callOf('pdf-watermark', 'file', [file], { watermark, ...(trim(pages) && { pages: trim(pages) }) })

/** In one corner of each page, so many points from its edges. */
export const addSignature = (file: File, text: string, position: string, margin: number) =>
  callOf('pdf-signature', 'file', [file], { signature_text: text, position, margin: String(margin) })

export const imagesToPdf = (files: readonly File[]) => callOf('image-to-pdf', 'images[]', files)

export const convertDocument = (file: File) =>
  callOf('pdf-word', 'document', [file], { target_type: 'docx' }, converting)

interface RunRules {
  /** Hears that the call waits for its turn, or that the work goes on. */
  readonly hear?: (state: CallState) => void
  readonly signal?: AbortSignal
}

/** Has the gateway do it. Fails with whole sentences. */
export async function runPdfCall(call: PdfCall, token: string, rules: RunRules = {}): Promise<FunctionResult> {
  const { form, work, late, seconds } = call
  const { status, reply } = await callWithFiles(form, token, { seconds, ...rules }).catch(inWords(late))
  if (status === 401) throw new TesselBackendApiException(401, '登录已过期，请重新登录')
  if (status < 200 || status > 299) throw new FormatError(`${work}服务暂不可用，请稍后重试`)
  if (reply === undefined) throw new FormatError(`${work}服务返回异常，请稍后重试`)
  return readFunctionResult(reply, `${work}失败`)
}

/** Fetches a result file, which the gateway gives away once. */
export async function fetchResult(address: string, signal?: AbortSignal): Promise<Blob> {
  const { answer, content } = await exchangeFile(resolveDownloadUri(address), { signal }, { headTime: 300_000 }).catch(
    inWords('结果下载超时，请重试'),
  )
  if (!answer.ok) throw new FormatError('结果下载失败，请重试一次')
  if (content.size === 0) throw new FormatError('结果文件为空，请重试一次')
  return content
}

const relayPath = '/api/v1/http/cors?'

/** Results lie where a page can't reach them; the relay brings them. */
export function resolveDownloadUri(address: string): string {
  const trimmed = trim(address)
  if (trimmed.includes(relayPath)) return trimmed
  return `${ServiceOrigins.gateway}${relayPath}url=${encodeURIComponent(trimmed)}`
}

function inWords(late: string) {
  return (error: unknown): never => {
    if (error instanceof TimeoutError) throw new FormatError(late)
    throw error instanceof NetworkError ? new FormatError('网络连接失败，请检查网络后重试') : error
  }
}
