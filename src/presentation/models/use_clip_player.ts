import { useEffect, useEffectEvent, useState } from 'react'
import { asReason } from '@/core/errors'
import { soundKind } from '@/core/sound_kind'
import * as RemoteBytesClient from '@/platform/http/remote_bytes_client'
import { ClipSound } from '@/platform/sounds/clip_sound'
import { useResultFile } from './use_result_file'
import { nothing, useToolTask } from './use_tool_task'

interface Clip {
  readonly content: Blob
  readonly extension: string
}

/**
 * Sounds of an online service, one at a time. A clip is fetched once, then played and saved from its bytes: many services
 * send another one each time. The last clip stays until the next is there.
 */
export function useClipPlayer(hint: string) {
  const task = useToolTask<Clip>()
  const file = useResultFile(task, '下载')
  const [sound] = useState(() => new ClipSound())
  const [isPlaying, setIsPlaying] = useState(false)
  const [heard, setHeard] = useState<Clip>()
  const clip = task.result

  const rest = useEffectEvent((hasEnded: boolean) => {
    setIsPlaying(false)
    task.say(hasEnded ? '播放完成' : '已暂停', hasEnded ? 'info' : 'plain')
  })
  useEffect(() => {
    sound.onRest = rest
    return () => sound.stop()
  }, [sound])

  const silence = () => {
    sound.stop()
    setIsPlaying(false)
  }

  return {
    notice: task.notice ?? nothing(hint),
    busy: task.busy,
    isPlaying,
    clip,
    /** Whether the clip has been played, if only in part. */
    isHeard: clip !== undefined && clip === heard,
    file,
    say: task.say,
    fail: task.fail,

    /** Plays the clip that is here, or fetches the one at an address. Call it right after a tap. */
    async play(address: string, isNew = false): Promise<void> {
      const known = isNew ? undefined : clip
      if (!known) silence()
      task.say('加载中...', 'plain')
      const start = async (signal: AbortSignal) => {
        const next = known ?? (await fetchClip(address, signal))
        signal.throwIfAborted()
        await sound.play(next.content)
        return next
      }
      const played = await task.run(start, { done: '正在播放', failed: '播放失败：' })
      if (!played) return
      setIsPlaying(true)
      setHeard(played)
    },

    pause: () => sound.pause(),

    /** Saves the clip that is here, or the one at an address, which is then the clip to play. */
    async save(name: string, address: string): Promise<void> {
      task.say('下载中...', 'plain')
      const fetchNext = (signal: AbortSignal) => fetchClip(address, signal)
      const saved = clip ?? (await task.run(fetchNext, { done: () => nothing('下载中...'), failed: '下载失败：' }))
      if (!saved) return
      const { content, extension } = saved
      await file.save(content, `${name}-${Date.now()}.${extension}`, content.type)
    },

    /** Ends the sound and forgets the clip. */
    clear(said: string): void {
      silence()
      file.dismiss()
      task.clear()
      task.say(said, 'plain')
    },
  }
}

export type ClipPlayer = ReturnType<typeof useClipPlayer>

async function fetchClip(address: string, signal: AbortSignal): Promise<Clip> {
  try {
    const bytes = await RemoteBytesClient.get(address, { signal })
    const { extension, mimeType } = soundKind(bytes)
    return { content: new Blob([bytes], { type: mimeType }), extension }
  } catch (error) {
    throw asReason(error)
  }
}
