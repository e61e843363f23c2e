import { type CSSProperties, type SyntheticEvent, useEffect, useRef, useState } from 'react'
import { useFileAddress } from '@/presentation/models/use_file_address'
import { useFirstPicture } from '@/presentation/models/use_first_picture'
import styles from './video_player.module.css'

interface VideoPlayerProps {
  file: Blob
  label: string
  /** Width by height, so that the player has its place before the file is read. */
  shape?: number
  /** How high it may be, such as "24vh", where what stands below should be seen with it. */
  tallest?: string
  /** Stands there until the video plays, and where the browser can't play it: its first picture unless given. */
  still?: Blob
  /** Shows this moment, in seconds, whenever it changes. */
  at?: number
  /** Hears where it is now, when the video plays or the user has moved it. */
  onMove?: (seconds: number) => void
  /** It stops playing and stays at its moment. */
  resting?: boolean
}

export function VideoPlayer(props: VideoPlayerProps) {
  const { file, label, shape = 16 / 9, tallest, still, at, onMove, resting = false } = props
  const video = useRef<HTMLVideoElement>(null)
  const [refused, setRefused] = useState<Blob>()
  const [measured, setMeasured] = useState<{ readonly file: Blob; readonly shape: number }>()
  const address = useFileAddress(file)
  const first = useFirstPicture(still ? undefined : file)
  const stillAddress = useFileAddress(still ?? first)

  const read = ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) => {
    const { videoWidth, videoHeight } = currentTarget
    // Another clip begins at the moment that the page shows.
    if (onMove && at !== undefined) currentTarget.currentTime = at
    if (videoWidth > 0) setMeasured({ file, shape: videoWidth / videoHeight })
    // The browser can't decode the picture; only the sound would play.
    else setRefused(file)
  }

  /** The moment that `onMove` has heard last, while the video is still there. */
  const heard = useRef<number>(undefined)
  useEffect(() => {
    if (!video.current || at === undefined) return
    if (resting) video.current.pause()
    if (!resting && isSame(at, heard.current)) return
    heard.current = undefined
    video.current.currentTime = at
  }, [at, resting])

  const follow = ({ currentTarget: { currentTime, duration, readyState } }: SyntheticEvent<HTMLVideoElement>) => {
    const isOpening = readyState === HTMLMediaElement.HAVE_NOTHING
    if (isOpening || resting || (at !== undefined && isSame(currentTime, Math.min(at, duration)))) return
    heard.current = currentTime
    onMove?.(currentTime)
  }

  const size = { '--shape': measured?.file === file ? measured.shape : shape, '--stage-height': tallest }
  return (
    <div className={styles.player} style={size as CSSProperties}>
      {refused === file ? (
        <>
          {stillAddress && <img className={styles.still} src={stillAddress} alt={label} />}
          <p className={styles.hint}>当前浏览器不能播放这段视频，不影响处理和保存</p>
        </>
      ) : (
        // biome-ignore lint/a11y/useMediaCaption: the user's own clip
        <video
          ref={video}
          className={styles.video}
          src={address}
          poster={stillAddress}
          // While the browser looks for a moment, it shows neither the video nor its poster.
          style={stillAddress ? { backgroundImage: `url(${stillAddress})` } : undefined}
          aria-label={label}
          controls
          playsInline
          preload="metadata"
          onError={() => setRefused(file)}
          onLoadedMetadata={read}
          onTimeUpdate={onMove && follow}
        />
      )}
    </div>
  )
}

/** Sums with shares of a clip's length change the last digits. */
function isSame(a: number, b = Number.NaN): boolean {
  return Math.abs(a - b) < 0.001
}
