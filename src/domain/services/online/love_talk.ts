import { readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

/** What one could say, as the service suggests. */
export function parseLoveTalk(text: string): string {
  const fault = '恋爱话术服务响应异常'
  const reply = readReply(text, fault)
  if (reply.get('code') !== 200n) throw new Error(fault)
  const answer = trim(textIn(reply, 'answer') ?? '')
  if (!answer) throw new Error('恋爱话术服务未返回内容')
  return answer
}
