import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import StopRounded from '@mui/icons-material/StopRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import type { Noise } from './noises'
import styles from './sound_tile.module.css'

interface SoundTileProps {
  noise: Noise
  isPlaying: boolean
  /** From 0 to 1. */
  volume: number
  volumeText: string
  onToggle: () => void
  onVolume: (volume: number) => void
}

export function SoundTile({ noise, isPlaying, volume, volumeText, onToggle, onVolume }: SoundTileProps) {
  const { title, icon } = noise
  const label = (isPlaying ? '停止' : '播放') + title
  return (
    <div className={styles.tile} data-playing={isPlaying}>
      <button type="button" className={styles.button} title={label} aria-label={label} onClick={onToggle}>
        <Icon icon={icon} size={24} />
        <span>{title}</span>
        <Icon icon={isPlaying ? StopRounded : PlayArrowRounded} size={24} />
      </button>
      {isPlaying && (
        <div className={styles.volume}>
          <ToolSlider
            label={`${title}音量`}
            value={volume}
            min={0}
            max={1}
            step={0.01}
            valueText={volumeText}
            onChange={onVolume}
          />
        </div>
      )}
    </div>
  )
}
