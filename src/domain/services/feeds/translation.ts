import type { JsonObject } from '@/core/json'
import { readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

/** By the service's codes. The first one only reads. */
export const languages = {
  auto: '自动检测',
  zh: '中文',
  en: '英语',
  jp: '日语',
  kor: '韩语',
  fra: '法语',
  ru: '俄语',
  vie: '越南语',
}
export type Language = keyof typeof languages

/** Of one text. */
export const mostCharacters = 3000

/** The translated text. */
export function readTranslation(body: string): string {
  const text = trim(textIn(objectOf(body), 'by') ?? '')
  if (!text) throw new Error('翻译服务未返回结果')
  return text
}

function objectOf(body: string): JsonObject {
  try {
    return readReply(body)
  } catch {
    throw new Error('翻译服务响应异常')
  }
}
