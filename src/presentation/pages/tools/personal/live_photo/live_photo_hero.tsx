import ErrorRounded from '@mui/icons-material/ErrorRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import TouchAppRounded from '@mui/icons-material/TouchAppRounded'
import { type CSSProperties, useState } from 'react'
import { clipTime, type LiveMediaItem } from '@/domain/services/personal/live_photo/live_photo_models'
import { LiveClip } from './live_clip'
import styles from './live_photo_hero.module.css'
import { LiveMediaView, LiveRingIcon, LiveSpinnerRing } from './live_photo_visuals'
import { useHeldPreview } from './use_held_preview'

export interface LivePhotoHeroBadge {
  readonly label: string
  readonly spinning?: boolean
  readonly error?: boolean
}

interface LivePhotoHeroProps {
  items: readonly LiveMediaItem[]
  /** The place of the item that is shown. */
  active: number
  /** The address of the finished live photo's picture, shown in place of the material. */
  cover?: string
  badge?: LivePhotoHeroBadge
  showLiveMark?: boolean
  playing: boolean
  onPlay: (playing: boolean) => void
}

/** The material, or what was made of it, as a photo on a pile. Held down, it runs through all items. */
export function LivePhotoHero(props: LivePhotoHeroProps) {
  const isEmpty = props.items.length === 0 && !props.cover
  return (
    <div className={styles.hero}>
      {isEmpty ? (
        <img className={styles.example} src="assets/function/live_photo/images/live_photo_hero_example.avif" alt="" />
      ) : (
        <Photo {...props} />
      )}
    </div>
  )
}

function Photo({ items, active, cover, badge, showLiveMark, playing, onPlay }: LivePhotoHeroProps) {
  const preview = useHeldPreview(items.length)
  const [lostCover, setLostCover] = useState<string>()
  const shownCover = cover === lostCover ? undefined : cover
  const shown = items[preview.at ?? active]
  const clip = !shownCover && shown?.kind === 'video' ? shown : undefined
  const zoom = preview.at === undefined ? '' : styles.zooming

  return (
    <div ref={keepScale} className={styles.canvas}>
      <img className={styles.glow} src="assets/function/live_photo/images/live_photo_glow.avif" alt="" />
      <div className={`${styles.card} ${styles.back}`} aria-hidden>
        <div className={styles.content}>
          {shownCover ? <img src={shownCover} alt="" /> : shown?.kind === 'image' && <LiveMediaView item={shown} />}
        </div>
      </div>
      <div className={styles.card} {...(items.length > 0 && preview.handlers)}>
        <div className={styles.content}>
          {/* All of them, so that the next one is there at once. */}
          {items.map((item) => (
            <div
              key={item.id}
              hidden={item !== shown || shownCover !== undefined}
              className={`${styles.layer} ${item.kind === 'image' ? zoom : ''}`}
            >
              <LiveMediaView item={item} />
            </div>
          ))}
          {shownCover && (
            <img
              className={`${styles.layer} ${zoom}`}
              src={shownCover}
              alt="实况封面"
              onError={() => setLostCover(shownCover)}
            />
          )}
          {clip && (
            <>
              <LiveClip
                key={clip.id}
                file={clip.file}
                playing={playing || preview.at !== undefined}
                muted={preview.at !== undefined}
                onEnd={() => onPlay(false)}
              />
              <PlayOverlay item={clip} playing={playing || preview.at !== undefined} onPlay={onPlay} />
            </>
          )}
          {showLiveMark && (
            <img
              className={styles.mark}
              src="assets/function/live_photo/images/live_photo_live_badge.avif"
              alt="实况"
            />
          )}
          {badge && <Badge {...badge} />}
          {items.length > 0 && <PreviewHint at={preview.at} count={items.length} />}
          {preview.at !== undefined && (
            <i
              key={preview.at}
              className={styles.progress}
              style={{ '--from': preview.at / items.length, '--to': (preview.at + 1) / items.length } as CSSProperties}
            />
          )}
        </div>
      </div>
    </div>
  )
}

function PlayOverlay({
  item,
  playing,
  onPlay,
}: { item: LiveMediaItem } & Pick<LivePhotoHeroProps, 'playing' | 'onPlay'>) {
  return (
    <button
      type="button"
      className={styles.play}
      aria-label={playing ? '暂停视频' : '播放视频'}
      onClick={() => onPlay(!playing)}
    >
      {!playing && (
        <>
          <span>
            <PlayArrowRounded style={{ fontSize: 40 }} />
          </span>
          {item.duration !== undefined && clipTime(item.duration)}
        </>
      )}
    </button>
  )
}

function Badge({ label, spinning, error }: LivePhotoHeroBadge) {
  return (
    <span className={styles.badge} role="status">
      {spinning && <LiveSpinnerRing size={11} stroke={1.6} />}
      {error && <ErrorRounded className={styles.error} style={{ fontSize: 14 }} />}
      {label}
    </span>
  )
}

function PreviewHint({ at, count }: { at?: number; count: number }) {
  if (at === undefined) {
    return (
      <span className={styles.hint}>
        <TouchAppRounded style={{ fontSize: 19 }} />
        长按预览
      </span>
    )
  }
  return (
    <span className={`${styles.hint} ${styles.previewing}`}>
      <LiveRingIcon size={19} stroke={1.8} />
      预览中{count > 1 && ` ${at + 1}/${count}`}
    </span>
  )
}

/** On small cards the badge and the hint are smaller. */
function keepScale(canvas: HTMLDivElement | null) {
  if (!canvas) return
  const observer = new ResizeObserver(() => {
    const scale = Math.min(1, Math.max(0.72, (canvas.clientWidth * 555) / 887 / 277))
    canvas.style.setProperty('--scale', String(scale))
  })
  observer.observe(canvas)
  return () => observer.disconnect()
}
