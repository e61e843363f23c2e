import BrokenImageRounded from '@mui/icons-material/BrokenImageRounded'
import CloseRounded from '@mui/icons-material/CloseRounded'
import PhotoLibraryRounded from '@mui/icons-material/PhotoLibraryRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import { useId, useState } from 'react'
import {
  clipTime,
  type LiveMediaItem,
  type LiveMediaKind,
  mostLiveItems,
} from '@/domain/services/personal/live_photo/live_photo_models'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import styles from './live_media_picker_sheet.module.css'
import colors from './live_photo_colors.module.css'
import { LiveMediaView, MediaPlaceholder } from './live_photo_visuals'
import { type AlbumItem, chooseLiveMedia, useLiveAlbum } from './use_live_album'

type Items = readonly LiveMediaItem[]

/** Lets the user choose pictures and clips beside those held already. Nothing when the sheet was closed without adding. */
export function showLiveMediaPicker(navigator: Navigator, held: Items): Promise<Items | undefined> {
  const choice = chooseLiveMedia()
  return navigator.show<Items>((shown) => <LiveMediaPickerSheet held={held} choice={choice} {...shown} />)
}

const tabs = { all: '全部', image: '图片', video: '视频' }

interface LiveMediaPickerSheetProps extends Shown<Items> {
  held: Items
  choice: Promise<File[]>
}

function LiveMediaPickerSheet({ held, choice, open, close }: LiveMediaPickerSheetProps) {
  const titleId = useId()
  const album = useLiveAlbum(held, choice)
  const [tab, setTab] = useState<'all' | LiveMediaKind>('all')
  const { items, ticked } = album
  const shown = items.filter(({ kind }) => tab === 'all' || kind === tab)
  const canAdd = ticked.length > 0 && ticked.every(({ state }) => state === 'ready')

  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={`${colors.live} ${styles.sheet}`}>
        <header className={styles.header}>
          <IconButton aria-label="关闭" onClick={() => close()}>
            <CloseRounded />
          </IconButton>
          <h2 id={titleId}>选择素材</h2>
          <Button disabled={!canAdd} onClick={() => close(ticked)}>
            添加({ticked.length})
          </Button>
        </header>
        <SegmentedChoice label="素材类型" options={tabs} value={tab} onChange={setTab} />
        <p className={styles.hint}>最多{mostLiveItems}个，可混选</p>
        {shown.length > 0 ? (
          <div className={styles.grid}>
            {shown.map((item) => (
              <MediaCell
                key={item.id}
                item={item}
                place={ticked.indexOf(item) + 1}
                onToggle={() => album.toggle(item)}
              />
            ))}
          </div>
        ) : (
          <div className={styles.empty}>
            {album.choosing ? (
              <Spinner size={32} />
            ) : items.length === 0 ? (
              <PermissionView onCancel={() => close()} onAllow={album.chooseAgain} />
            ) : (
              `相册里还没有${tab === 'video' ? '视频' : '素材'}`
            )}
          </div>
        )}
        <footer className={styles.footer}>
          <ul>
            {ticked.map((item) => (
              <li key={item.id}>
                <LiveMediaView item={item} />
                <button type="button" aria-label={`移除 ${item.name}`} onClick={() => album.toggle(item)}>
                  <CloseRounded />
                </button>
              </li>
            ))}
          </ul>
          已选 {ticked.length}/{mostLiveItems}
        </footer>
      </div>
    </BottomSheet>
  )
}

function MediaCell({ item, place, onToggle }: { item: AlbumItem; place: number; onToggle: () => void }) {
  const { name, kind, duration, state } = item
  return (
    <button type="button" className={styles.cell} aria-pressed={place > 0} aria-label={name} onClick={onToggle}>
      {state === 'ready' && <LiveMediaView item={item} />}
      {state === 'unreadable' && <MediaPlaceholder icon={BrokenImageRounded} />}
      {kind === 'video' && (
        <span className={styles.time}>
          <PlayArrowRounded />
          {duration !== undefined && clipTime(duration)}
        </span>
      )}
      <span className={styles.place}>{place || ''}</span>
    </button>
  )
}

function PermissionView({ onCancel, onAllow }: { onCancel: () => void; onAllow: () => void }) {
  return (
    <div className={styles.permission}>
      <PhotoLibraryRounded />
      <h3>需要相册权限</h3>
      <p>允许访问相册后，才能挑选要制作成实况的图片和视频。</p>
      <Button className={styles.cancel} onClick={onCancel}>
        取消
      </Button>
      <Button variant="contained" onClick={onAllow}>
        去授权
      </Button>
    </div>
  )
}
