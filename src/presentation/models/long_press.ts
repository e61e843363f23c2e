import type { SyntheticEvent, TouchEvent } from 'react'

const holdMilliseconds = 500
/** How far a finger that rests may move, in pixels. */
const slack = 10

/** Where and since when a finger rests. */
let rest: { readonly x: number; readonly y: number; readonly since: number } | undefined

/**
 * What a view needs to know a long press. Most phones tell of one as of a right click. iPhones don't: there it counts when
 * the finger leaves, because nothing may be copied before.
 */
export function longPress(onPress: (view: HTMLElement) => void) {
  const press = (event: SyntheticEvent<HTMLElement>) => {
    rest = undefined
    // Neither the browser's own menu nor a tap follows.
    event.preventDefault()
    onPress(event.currentTarget)
  }
  const end = () => {
    rest = undefined
  }
  return {
    onContextMenu: press,
    onTouchStart({ touches, timeStamp }: TouchEvent) {
      const touch = touches[0]
      rest = touch && touches.length === 1 ? { x: touch.clientX, y: touch.clientY, since: timeStamp } : undefined
    },
    onTouchMove({ touches }: TouchEvent) {
      const touch = touches[0]
      if (touch && rest && Math.hypot(touch.clientX - rest.x, touch.clientY - rest.y) > slack) end()
    },
    onTouchCancel: end,
    onTouchEnd(event: TouchEvent<HTMLElement>) {
      if (rest && event.timeStamp - rest.since >= holdMilliseconds) press(event)
      else end()
    },
  }
}
