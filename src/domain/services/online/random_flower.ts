import { readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'
import { toUrl } from '@/core/uri'

/** Where the drawn picture lies. */
export function parseRandomFlower(text: string): string {
  const fault = '随机鲜花服务响应异常'
  const reply = readReply(text, fault)
  if (reply.get('code') !== 200n) throw new Error(fault)
  const address = trim(textIn(reply, 'echo') ?? '')
  if (toUrl(address)?.protocol !== 'https:') throw new Error('随机鲜花未返回安全图片地址')
  return address
}
