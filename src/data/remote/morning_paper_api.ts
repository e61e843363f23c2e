import type { AnswerSource } from '@/core/answer_source'
import { isOfPastDay, type MorningPaper, readMorningPaper } from '@/domain/services/feeds/morning_paper'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { outsideAddress } from './online_address'

export interface DeliveredPaper extends MorningPaper {
  readonly source: AnswerSource | undefined
  /** By the line that is tried when the first one fails. */
  readonly isFromBackup: boolean
}

const lines = ['news1/toolman/getMiniNews', 'news2/api/v2/config/android/morningPaper']

/** The paper of the first line that has today's; while none has, the newest one. */
export async function latestMorningPaper(signal: AbortSignal): Promise<DeliveredPaper> {
  let old: DeliveredPaper | undefined
  let failure: unknown = new Error('暂无数据')
  for (const [index, path] of lines.entries()) {
    try {
      const { text, source } = await RemoteTextClient.getWithSource(outsideAddress(path), { signal })
      const paper = readMorningPaper(text)
      if (!paper) continue
      const delivered = { ...paper, source, isFromBackup: index > 0 }
      if (!source?.kept && !isOfPastDay(paper)) return delivered
      if (!old || (paper.date ?? '') > (old.date ?? '')) old = delivered
    } catch (error) {
      failure = error
    }
  }
  if (old) return old
  throw failure
}
