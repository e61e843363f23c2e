import { useMemo, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { toBase64 } from '@/core/bytes'
import { useNotifier } from '@/core/change_notifier'
import styles from './account_avatar.module.css'

/** The signed-in user's picture in a circle: a cat until there is one. */
export function AccountAvatar({ size }: { size: number }) {
  const { avatarPreview, avatarUrl } = useNotifier(AuthSessionController)
  const preview = useMemo(() => avatarPreview && `data:image/jpeg;base64,${toBase64(avatarPreview)}`, [avatarPreview])
  const address = preview ?? avatarUrl
  const [loaded, setLoaded] = useState<string>()
  const isLoaded = address !== undefined && loaded === address
  return (
    <span className={styles.avatar} style={{ width: size, height: size }}>
      {!isLoaded && <img src="assets/images/avatar_cat.avif" alt="" />}
      {address && <img key={address} src={address} alt="" hidden={!isLoaded} onLoad={() => setLoaded(address)} />}
    </span>
  )
}
