import VideocamOffRounded from '@mui/icons-material/VideocamOffRounded'
import CircularProgress from '@mui/material/CircularProgress'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { failureText } from '@/core/errors'
import { type Camera, openCamera } from '@/platform/camera'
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
  const video = useRef<HTMLVideoElement>(null)
  const [camera, setCamera] = useState<Camera>()
  const [failed, setFailed] = useState(false)
  const report = useEffectEvent(onStatus)

  const open = useEffectEvent(() => openCamera(mode === 'mirror' ? 'user' : 'environment'))
  useEffect(() => {
    let closed = false
    const opening = open()
    opening.then(
      (camera) => {
        if (closed) return
        setCamera(camera)
        report('摄像头已启动')
      },
      (error) => {
        if (closed) return
        setFailed(true)
        report(failureText(error))
      },
    )
    return () => {
      closed = true
      opening.then((camera) => camera.close()).catch(() => {})
    }
  }, [])

  useEffect(() => {
    if (video.current && camera) video.current.srcObject = camera.stream
  }, [camera])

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
        <div className={styles.empty}>{failed ? <VideocamOffRounded /> : <CircularProgress color="inherit" />}</div>
      )}
      {overlay && <div className={styles.overlay}>{overlay}</div>}
    </div>
  )
}
