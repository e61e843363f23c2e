import BrokenImageRounded from '@mui/icons-material/BrokenImageRounded'
import { useState } from 'react'
import { LatePicture } from './late_picture'
import styles from './remote_picture.module.css'
import { Spinner } from './spinner'

interface RemotePictureProps {
  address: string
  label?: string
  /** Stands for a picture that doesn't come. */
  broken?: typeof BrokenImageRounded
}

/** A picture from an online service: it fills its place, and says when it is on its way or doesn't come. */
export function RemotePicture({ address, label = '', broken: Broken = BrokenImageRounded }: RemotePictureProps) {
  const [state, setState] = useState<'loading' | 'shown' | 'broken'>(address ? 'loading' : 'broken')
  return (
    <span className={styles.place}>
      {state === 'loading' && <Spinner size={26} />}
      {state === 'broken' ? (
        <Broken role="img" aria-label="图片加载失败" />
      ) : (
        <LatePicture
          className={styles.picture}
          src={address}
          alt={label}
          draggable={false}
          onLoad={() => setState('shown')}
          onError={() => setState('broken')}
        />
      )}
    </span>
  )
}
