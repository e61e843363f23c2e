import { convert } from '@/domain/services/text/chinese_conversion_tools'

/** Longer than any word. */
const mostCharacters = 100

/** What somebody asks for: dictation ends it with "。" or "？", and some write it in traditional characters. */
export async function askedWord(typed = ''): Promise<string> {
  const { chineseTables } = await import('@/data/reference/chinese_tables')
  return convert(
    typed.slice(0, mostCharacters).replace(/^[\p{P}\s]+|[\p{P}\s]+$/gu, ''),
    chineseTables.traditionalToSimplified,
  )
}
