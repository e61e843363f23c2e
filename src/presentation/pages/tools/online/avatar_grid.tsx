import { avatarAddress } from '@/data/remote/avatar_api'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import styles from './avatar_grid.module.css'

interface Tile {
  readonly id: string
  readonly picture: string
  /** Stands on the picture. */
  readonly name?: string
}

interface AvatarGridProps<T extends Tile> {
  tiles: readonly T[]
  onTap: (tile: T) => void
}

export function AvatarGrid<T extends Tile>({ tiles, onTap }: AvatarGridProps<T>) {
  return (
    <div className={styles.grid}>
      {tiles.map((tile) => (
        <button
          key={tile.picture}
          type="button"
          className={styles.tile}
          aria-label={tile.name ?? `头像 ${tile.id}`}
          onClick={() => onTap(tile)}
        >
          <RemotePicture address={avatarAddress(tile.picture)} />
          {tile.name && <span className={styles.name}>{tile.name}</span>}
        </button>
      ))}
    </div>
  )
}
