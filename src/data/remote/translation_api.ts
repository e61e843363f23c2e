import { translationAppId } from '@/core/env/build_settings'
import { queryText } from '@/core/uri'
import { type Language, readTranslation } from '@/domain/services/feeds/translation'
import * as NetworkRequestClient from '@/platform/http/network_request_client'
import { reasonIn } from '@/platform/http/remote_text_client'
import { outsideAddress } from './online_address'

interface Translation {
  readonly text: string
  readonly milliseconds: number
}

export async function translate(text: string, from: Language, to: Language, signal: AbortSignal): Promise<Translation> {
  const request = {
    method: 'POST',
    url: outsideAddress('translate/translation/webs/index'),
    headers: { 'Content-Type': 'application/x-www-form-urlencoded', Accept: 'application/json' },
    body: queryText({
      appid: translationAppId(),
      sgid: from,
      sbid: from,
      egid: to,
      ebid: to,
      content: text,
      type: '2',
    }),
    timeoutSeconds: 20,
  }
  const { statusCode, body, bytes, elapsedMilliseconds } = await NetworkRequestClient.send(request, { signal })
  if (statusCode !== 200) throw new Error(reasonIn(bytes) ?? `翻译服务返回 ${statusCode}`)
  return { text: readTranslation(body), milliseconds: elapsedMilliseconds }
}
