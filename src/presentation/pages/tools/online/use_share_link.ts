import { useEffect, useRef, useState } from 'react'
import type { JsonObject } from '@/core/json'
import { linkIn } from '@/domain/services/online/parsed_media'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { bringIntoView } from '@/presentation/pages/tools/frame/use_result_in_view'

type Parse = (link: string, signal: AbortSignal) => Promise<JsonObject>

/** A pasted share text, and the post that its link leads to. A newer link takes the place of one that is still asked for. */
export function useShareLink(parse: Parse) {
  const [text, setText] = useKeptState('text', '')
  const [asked, setAsked] = useState('')
  const post = useToolTask<JsonObject>()
  const link = linkIn(text)
  const place = useRef<HTMLElement>(null)
  useEffect(() => {
    if (post.results > 0 && place.current) bringIntoView(place.current)
  }, [post.results])

  return {
    text,
    setText,
    link,
    /** The link that the post belongs to. */
    asked,
    post: post.result,
    /** Where the page shows the post. */
    place,
    error: post.notice?.text,
    /** Whether what the field holds is being asked for. */
    busy: post.busy && (link ?? asked) === asked,

    async ask() {
      if (!link) return post.say('请粘贴包含 http/https 的分享链接', 'error')
      setAsked(link)
      post.clear()
      await post.run((signal) => parse(link, signal), { failed: '' })
    },
  }
}
