import { listIn, readReply, textIn } from '@/core/reply'

export interface HotTopic {
  readonly title: string
  /** As the platform words it: "98 万热度", "1234567". */
  readonly heat?: string
}

const longest = 30

export function readHotList(reply: string): HotTopic[] {
  return listIn(readReply(reply), 'list')
    .filter((entry) => entry instanceof Map)
    .slice(0, longest)
    .map((entry) => ({ title: textIn(entry, 'title') ?? '', heat: textIn(entry, 'hot_value') }))
}
