import type { AnswerSource } from '@/core/answer_source'
import { type HotTopic, readHotList } from '@/domain/services/feeds/hot_list'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { outsideAddress } from './online_address'

export interface HotList {
  readonly topics: readonly HotTopic[]
  readonly source: AnswerSource | undefined
}

/** What a platform, such as "weibo", talks about now. */
export async function hotListOf(platform: string, signal: AbortSignal): Promise<HotList> {
  const address = outsideAddress('board/api/v1/misc/hotboard', { type: platform })
  const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
  return { topics: readHotList(text), source }
}
