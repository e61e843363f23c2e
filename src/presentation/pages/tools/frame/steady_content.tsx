import { Component, createRef, type ReactNode, type RefObject } from 'react'
import { scrollerAround } from '@/presentation/widgets/pages/scrolling_page'
import type { LastUse } from './use_last_use'

interface SteadyContentProps {
  className?: string
  lastUse: RefObject<LastUse>
  children: ReactNode
}

/**
 * A page's own content, which stays where it is on the screen when a notice or a saved file comes or goes above it, or a
 * result below what was touched. Only at the top of a page in which nobody is busy does it make room. A class, for only these see the page before it changes.
 */
export class SteadyContent extends Component<SteadyContentProps> {
  readonly #element = createRef<HTMLDivElement>()

  override getSnapshotBeforeUpdate(): number | null {
    return this.#top
  }

  override componentDidUpdate(_props: unknown, _state: unknown, before: number | null): void {
    const element = this.#element.current
    const scroller = element && scrollerAround(element)
    const isBusy = this.props.lastUse.current === 'content'
    const now = this.#top
    if (!scroller || now === null || before === null) return
    const { style } = element
    const hasRoom = Boolean(style.marginTop || style.paddingBottom)
    if (now === before && (isBusy || !hasRoom)) return

    const hadRoomBelow = style.paddingBottom !== ''
    style.marginTop = ''
    style.paddingBottom = ''
    if (!isBusy && scroller.scrollTop === 0) return
    const moved = () => (this.#top ?? before) - before
    scroller.scrollTop += moved()
    // What has gone leaves its room where the page can't scroll by as much: above, or below where it has become shorter.
    if (isBusy && moved() < 0) style.marginTop = `${-moved()}px`
    if (!isBusy && !hadRoomBelow) return
    // A page shorter than the screen needs the first of it to fill the screen.
    for (let room = 0; moved() > 0.5 && room < scroller.clientHeight; ) {
      room += moved()
      style.paddingBottom = `${room}px`
      scroller.scrollTop += moved()
    }
  }

  override render() {
    return (
      <div ref={this.#element} className={this.props.className}>
        {this.props.children}
      </div>
    )
  }

  /** Nothing while another page covers this one: it has no place then. */
  get #top(): number | null {
    return this.#element.current?.getClientRects()[0]?.top ?? null
  }
}
