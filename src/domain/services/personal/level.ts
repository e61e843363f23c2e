/** Acceleration along the device's axes in m/s², gravity included: about 9.8 on an axis that points up. */
export interface AccelerometerSample {
  readonly x: number
  readonly y: number
  readonly z: number
}

/** How far a device that lies is from flat, or how far one that stands leans from the nearest quarter turn, in degrees. */
export function tiltOf({ x, y, z }: AccelerometerSample): number {
  if (Math.abs(z) <= 7) {
    const turned = degrees(Math.atan2(y, x))
    return turned - 90 * Math.round(turned / 90)
  }
  return 90 - Math.abs(degrees(Math.atan2(z, Math.hypot(x, y))))
}

export function isLevel(angle: number): boolean {
  return Math.abs(angle) < 0.6
}

export function directionText(angle: number): string {
  return angle === 0 ? '水平' : angle > 0 ? '顺时针' : '逆时针'
}

/** Upright has no slope. */
export function slopeText(angle: number): string {
  if (Math.abs(Math.abs(angle) - 90) <= 0.1) return '—'
  return `${Math.abs(100 * Math.tan((angle * Math.PI) / 180)).toFixed(1)}%`
}

function degrees(radians: number): number {
  return (radians * 180) / Math.PI
}
