import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { Camera } from '@/platform/camera'

interface State {
  readonly tries: number
  readonly camera?: Camera
  readonly error?: unknown
}

/** A camera that is open as long as the view is there. Its picture plays in the element that gets `video`. */
export function useCamera(open: () => Promise<Camera>) {
  const video = useRef<HTMLVideoElement>(null)
  const [{ tries, camera, error }, setState] = useState<State>({ tries: 0 })

  const start = useEffectEvent(open)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each try opens it anew
  useEffect(() => {
    let closed = false
    const opening = start()
    const show = (change: Partial<State>) => {
      if (!closed) setState((before) => ({ ...before, ...change }))
    }
    opening.then(
      (camera) => show({ camera }),
      (error) => show({ error }),
    )
    return () => {
      closed = true
      opening.then((camera) => camera.close()).catch(() => {})
    }
  }, [tries])

  useEffect(() => {
    if (video.current && camera) video.current.srcObject = camera.stream
  }, [camera])

  return { video, camera, error, retry: () => setState({ tries: tries + 1 }) }
}
