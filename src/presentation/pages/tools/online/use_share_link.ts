import { useState } from 'react'
import type { JsonObject } from '@/core/json'
import { linkIn } from '@/domain/services/online/parsed_media'
import { useToolTask } from '@/presentation/models/use_tool_task'

type Parse = (link: string, signal: AbortSignal) => Promise<JsonObject>

/** A pasted share text, and the post that its link leads to. A newer link takes the place of one that is still asked for. */
export function useShareLink(parse: Parse) {
  const [text, setText] = useState('')
  const [asked, setAsked] = useState('')
  const post = useToolTask<JsonObject>()
  const link = linkIn(text)

  return {
    text,
    setText,
    link,
    post: post.result,
    /** How many have come. */
    posts: post.results,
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
