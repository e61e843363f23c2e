interface Step {
  readonly done: number
  readonly seconds: number
}

/** Shorter work is over before one has read how long it takes. */
const shortestSeconds = 10

/**
 * Tells how long work will still take, in words such as "不到 3 分钟", from how far it is after how many seconds. What it says
 * gets less, and more only when it was far off. Undefined while that can't be told, and for short work.
 */
export function timeLeftMeter(): (step: Step) => string | undefined {
  let steps: Step[] = []
  let said: number | undefined
  return (step) => {
    const { done, seconds } = step
    steps.push(step)
    // Parts of the work differ in speed: the later half of the time tells more than the whole.
    const later = steps.findIndex((each) => each.seconds >= seconds / 2)
    steps = steps.slice(Math.max(0, later - 1))
    const [from = step] = steps
    if (seconds < 5 || done <= from.done) return textOf(said)
    const left = ((1 - done) * (seconds - from.seconds)) / (done - from.done)
    if (said === undefined && left < shortestSeconds) return undefined
    const minutes = roundedUp(left / 60)
    if (said === undefined || minutes < said || left / 60 > 1.3 * said) said = minutes
    return textOf(said)
  }
}

function roundedUp(minutes: number): number {
  const step = minutes > 60 ? 10 : minutes > 15 ? 5 : 1
  return Math.max(1, step * Math.ceil(minutes / step))
}

function textOf(minutes: number | undefined): string | undefined {
  if (minutes === undefined) return undefined
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60]
  return `不到${hours > 0 ? ` ${hours} 小时` : ''}${rest > 0 ? ` ${rest} 分钟` : ''}`
}
