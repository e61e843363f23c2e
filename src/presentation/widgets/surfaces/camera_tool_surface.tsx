import VideocamOffRounded from '@mui/icons-material/VideocamOffRounded'
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { failureText } from '@/core/errors'
import { largest, openCamera } from '@/platform/camera'
import { useCamera } from '@/presentation/models/use_camera'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './camera_tool_surface.module.css'

export type CameraToolMode = 'mirror' | 'magnifier' | 'distance'

interface CameraToolSurfaceProps {
  /** Chooses the camera when the surface is first shown. */
  mode: CameraToolMode
  /** 1 for no zoom. */
  zoom: number
  mirrored: boolean
  torchEnabled: boolean
  /** Gets a short text for every step and every failure. */
  onStatus: (text: string) => void
  /** Drawn over the picture. */
  overlay?: ReactNode
}

/** The live camera picture of the camera tools. */
export function CameraToolSurface({ mode, zoom, mirrored, torchEnabled, onStatus, overlay }: CameraToolSurfaceProps) {
  const { video, camera, error, retry } = useCamera(() =>
    openCamera(mode === 'mirror' ? 'user' : 'environment', mode === 'magnifier' ? largest : undefined),
  )
  const report = useEffectEvent(onStatus)

  useEffect(() => {
    if (camera) report('摄像头已启动')
    else if (error) report(failureText(error))
  }, [camera, error])

  const torch = useRef(torchEnabled)
  useEffect(() => {
    if (torch.current === torchEnabled) return
    torch.current = torchEnabled
    camera?.setTorch(torchEnabled).catch(() => report('当前设备相机不支持闪光灯控制'))
  }, [torchEnabled, camera])

  return (
    <div className={styles.surface}>
      {camera ? (
        <video
          ref={video}
          className={styles.picture}
          style={{ transform: `scale(${mirrored ? -zoom : zoom}, ${zoom})` }}
          autoPlay
          muted
          playsInline
        />
      ) : (
        <div className={styles.empty}>
          {error ? (
            <>
              <VideocamOffRounded />
              <Button variant="contained" onClick={retry}>
                重试
              </Button>
            </>
          ) : (
            <Spinner size={40} />
          )}
        </div>
      )}
      {camera && overlay && <div className={styles.overlay}>{overlay}</div>}
    </div>
  )
}
