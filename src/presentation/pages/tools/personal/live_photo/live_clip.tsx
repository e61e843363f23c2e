import { useEffect, useEffectEvent, useRef } from 'react'
import { ports } from '@/core/ports'
import { useFileAddress } from '@/presentation/models/use_file_address'
import styles from './live_photo_hero.module.css'

interface LiveClipProps {
  file: File
  playing: boolean
  muted: boolean
  onEnd: () => void
}

/** A clip over its still, seen as soon as it has played. */
export function LiveClip({ file, playing, muted, onEnd }: LiveClipProps) {
  const video = useRef<HTMLVideoElement>(null)
  const address = useFileAddress(file)

  const refuse = useEffectEvent(() => {
    ports.showNotice('当前浏览器不能播放这段视频，不影响处理和保存')
    onEnd()
  })
  useEffect(() => {
    if (!address || !video.current) return
    if (!playing) return video.current.pause()
    // Any other failure is a pause that came early.
    video.current.play().catch((error) => error.name === 'NotSupportedError' && refuse())
  }, [address, playing])
  useEffect(() => {
    // Browsers play the sound alone of a clip whose picture they can't decode.
    const check = () => video.current?.videoWidth === 0 && refuse()
    const element = video.current
    element?.addEventListener('playing', check)
    return () => element?.removeEventListener('playing', check)
  }, [])

  return (
    <video ref={video} className={styles.clip} src={address} muted={muted} playsInline preload="none" onEnded={onEnd} />
  )
}
