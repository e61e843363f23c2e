import { readReply, textIn } from '@/core/reply'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

/** Another piece of news each time. */
export async function funnyNews(signal: AbortSignal) {
  const { text, source } = await RemoteTextClient.getWithSource(gatewayAddress('vantor/shadiao-news'), { signal })
  const news = readReply(text, '新闻响应格式异常')
  const part = (name: string) => textIn(news, name) ?? ''
  return { title: part('title'), content: part('content'), video: part('video'), source }
}
