import { useState } from 'react'
import { useFileAddress } from '@/presentation/models/use_file_address'
import styles from './sound_player.module.css'

export function SoundPlayer({ file, label }: { file: Blob; label: string }) {
  const [refused, setRefused] = useState<Blob>()
  const address = useFileAddress(file)
  if (refused === file) return <p className={styles.hint}>当前浏览器不能播放这段声音，不影响处理和保存</p>
  return (
    // biome-ignore lint/a11y/useMediaCaption: the user's own sound
    <audio
      className={styles.player}
      src={address}
      aria-label={label}
      controls
      preload="metadata"
      onError={() => setRefused(file)}
    />
  )
}
