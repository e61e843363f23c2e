import type { AccelerometerSample } from '@/domain/services/personal/level'
import { platformName } from './platform_name'

/** Why there are no samples: the device has no sensor, or the user hasn't allowed to read it, which iPhones ask in a tap. */
export type SensorFailure = 'unavailable' | 'refused'

interface MotionPermission {
  requestPermission?(): Promise<'granted' | 'denied'>
}

const interval = 60
/** Sensors begin within a few readings; a device without one stays silent. */
const longestSilence = 2000

/** Gives a sample about every 60 ms until the returned function is called. A failure is the last that one hears. */
export function readAccelerometer(
  onSample: (sample: AccelerometerSample) => void,
  onFailure: (failure: SensorFailure) => void,
): () => void {
  const isIos = platformName(navigator) === 'ios'
  // iPhones name the direction of gravity, all others the one against it.
  const sign = isIos ? -1 : 1
  let last = Number.NEGATIVE_INFINITY
  let silence: ReturnType<typeof setTimeout> | undefined
  let stopped = false

  const read = ({ accelerationIncludingGravity: force, timeStamp }: DeviceMotionEvent) => {
    // Without a sensor some browsers send one event without numbers.
    if (typeof force?.x !== 'number' || typeof force.y !== 'number' || typeof force.z !== 'number') return
    clearTimeout(silence)
    if (timeStamp - last < interval) return
    last = timeStamp
    onSample({ x: sign * force.x, y: sign * force.y, z: sign * force.z })
  }
  const stop = () => {
    clearTimeout(silence)
    removeEventListener('devicemotion', read)
    stopped = true
  }
  const fail = (failure: SensorFailure) => {
    if (stopped) return
    stop()
    onFailure(failure)
  }

  const start = () => {
    if (stopped) return
    addEventListener('devicemotion', read)
    silence = setTimeout(() => fail('unavailable'), longestSilence)
  }

  // Others have the question too, but never wait for its answer.
  const { requestPermission }: MotionPermission = isIos
    ? ((globalThis.DeviceMotionEvent as MotionPermission) ?? {})
    : {}
  if (!requestPermission) start()
  else {
    requestPermission().then(
      (answer) => (answer === 'granted' ? start() : fail('refused')),
      () => fail('refused'),
    )
  }
  return stop
}
