import { FormatError } from '@/core/errors'
import { type JsonObject, parseJson } from '@/core/json'
import { readReply, textIn } from '@/core/reply'
import { HttpError } from '@/platform/http/exchange'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

/** What lies behind the share link of a short video, as the service says it. */
export async function parseShortVideo(link: string, signal: AbortSignal): Promise<JsonObject> {
  const address = gatewayAddress('vantor/vantor-function', { kind: 'video', url: link })
  const text = await RemoteTextClient.get(address, { timeout: 10_000, signal }).catch((error) => {
    throw refusal(error) ?? error
  })
  const data = readReply(text).get('data')
  const answer = typeof data === 'string' ? parseJson(data) : data
  if (!(answer instanceof Map)) throw new FormatError('解析失败')
  const code = answer.get('code')
  const post = answer.get('data')
  const isAccepted = typeof code !== 'string' && [1, 200].includes(Number(code))
  if (isAccepted && post instanceof Map) return post
  throw new FormatError(textIn(answer, 'message') ?? textIn(answer, 'msg') ?? '解析失败')
}

function refusal(error: unknown): FormatError | undefined {
  if (!(error instanceof HttpError)) return undefined
  const { status } = error
  if (status === 429) return new FormatError('请求过于频繁，请稍后再试')
  if (status === 503) return new FormatError('解析服务尚未配置完成，请联系管理员')
  return status >= 500 ? new FormatError('解析服务暂时不可用，请稍后重试') : undefined
}
