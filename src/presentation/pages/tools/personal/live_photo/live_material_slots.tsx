import AddRounded from '@mui/icons-material/AddRounded'
import CloseRounded from '@mui/icons-material/CloseRounded'
import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import { type LiveMediaItem, mostLiveItems, slotLabel } from '@/domain/services/personal/live_photo/live_photo_models'
import styles from './live_material_slots.module.css'
import { LiveMediaView } from './live_photo_visuals'

interface LiveMaterialSlotsProps {
  items: readonly LiveMediaItem[]
  active: number
  /** Whether the active item, a clip, is playing. */
  playing: boolean
  onSelect: (at: number) => void
  onRemove: (at: number) => void
  onAdd: () => void
  onToggleVideo: (at: number) => void
}

/** The picked items side by side, and a place for more. */
export function LiveMaterialSlots({ items, active, playing, ...on }: LiveMaterialSlotsProps) {
  return (
    <div className={styles.slots}>
      {items.map((item, at) => (
        <div key={item.id} className={styles.slot} data-chosen={items.length > 1 && at === active}>
          <button
            type="button"
            className={styles.item}
            aria-pressed={at === active}
            aria-label={`${item.name}，${slotLabel(item)}`}
            onClick={() => on.onSelect(at)}
          >
            <span className={styles.picture}>
              <LiveMediaView item={item} />
            </span>
            <span className={styles.label}>{slotLabel(item)}</span>
          </button>
          {item.kind === 'video' && (
            <button
              type="button"
              className={styles.play}
              aria-label={playing && at === active ? '暂停' : '播放'}
              onClick={() => on.onToggleVideo(at)}
            >
              <span>{playing && at === active ? <PauseRounded /> : <PlayArrowRounded />}</span>
            </button>
          )}
          <button type="button" className={styles.remove} aria-label="删除素材" onClick={() => on.onRemove(at)}>
            <span>
              <CloseRounded />
            </span>
          </button>
        </div>
      ))}
      {items.length < mostLiveItems && (
        <button type="button" className={`${styles.slot} ${styles.add}`} onClick={on.onAdd}>
          <span>
            <AddRounded />
          </span>
          添加素材
        </button>
      )}
    </div>
  )
}
