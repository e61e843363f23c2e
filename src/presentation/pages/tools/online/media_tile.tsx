import DownloadRounded from '@mui/icons-material/DownloadRounded'
import MotionPhotosAutoRounded from '@mui/icons-material/MotionPhotosAutoRounded'
import PlayCircleRounded from '@mui/icons-material/PlayCircleRounded'
import { relayedAddress, shownAddress } from '@/data/remote/online_address'
import { isStreamPlaylist, type ParsedMedia } from '@/domain/services/online/parsed_media'
import { openExternalUrl } from '@/platform/external_url'
import { IconButton } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import styles from './media_tile.module.css'

interface MediaTileProps {
  media: ParsedMedia
  disabled: boolean
  onSave: () => unknown
}

/** A picture, live photo or clip of a post: a tap opens it, its button saves it. */
export function MediaTile({ media, disabled, onSave }: MediaTileProps) {
  const { preview, address, label, isLive, isVideo } = media
  const saving = isLive ? '下载这个动图视频（点格子可播放）' : '下载这个素材（点格子可打开）'
  // The pieces of a stream lie beside its list: a player finds them only from there.
  const isWhole = isVideo && !isStreamPlaylist(address)
  return (
    <div className={styles.tile}>
      <button
        type="button"
        className={styles.open}
        aria-label={`打开${label}`}
        disabled={disabled}
        onClick={() => openExternalUrl(isWhole ? relayedAddress(address) : address)}
      >
        {preview ? <RemotePicture address={shownAddress(preview)} /> : <PlayCircleRounded />}
      </button>
      {isLive && <MotionPhotosAutoRounded className={styles.live} />}
      <span className={styles.label}>{label}</span>
      <IconButton
        className={styles.save}
        aria-label={`${saving}：${label}`}
        title={saving}
        disabled={disabled}
        onClick={onSave}
      >
        <DownloadRounded />
      </IconButton>
    </div>
  )
}
