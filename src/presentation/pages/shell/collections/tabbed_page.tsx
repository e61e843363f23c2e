import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { SubPageHeader } from '@/presentation/widgets/pages/sub_page_header'
import { ThemedPageBackground } from '@/presentation/widgets/pages/themed_page_background'
import { useFirstFocus } from '@/presentation/widgets/pages/use_first_focus'
import styles from './tabbed_page.module.css'

interface PageTab {
  readonly label: string
  readonly icon?: IconSource
  readonly testId?: string
  readonly content: ReactNode
}

interface TabbedPageProps {
  title: string
  tabs: readonly PageTab[]
  /** The tab that is shown first. */
  first?: number
}

/** A page of a few lists side by side, changed by a tap on a tab or a swipe. Each keeps its place. */
export function TabbedPage({ title, tabs, first = 0 }: TabbedPageProps) {
  const [selected, setSelected] = useState(first)
  const page = useRef<HTMLDivElement>(null)
  const pager = useRef<HTMLDivElement>(null)
  useFirstFocus(page)

  const scrollTo = (index: number, behavior?: ScrollBehavior) => {
    const { clientWidth = 0 } = pager.current ?? {}
    pager.current?.scrollTo({ left: index * clientWidth, behavior })
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the page's opening
  useLayoutEffect(() => scrollTo(first, 'instant'), [])

  const follow = ({ scrollLeft, clientWidth }: HTMLElement) => {
    if (clientWidth > 0) setSelected(Math.round(scrollLeft / clientWidth))
  }

  const walk = (event: KeyboardEvent) => {
    const next = { ArrowLeft: selected - 1, ArrowRight: selected + 1 }[event.key]
    if (next === undefined || !tabs[next]) return
    scrollTo(next)
    ;(event.currentTarget.children[next] as HTMLElement).focus()
  }

  return (
    <ThemedPageBackground>
      <div ref={page} className={styles.page}>
        <SubPageHeader title={title} />
        <div className={styles.tabs} role="tablist" onKeyDown={walk}>
          {tabs.map(({ label, icon, testId }, index) => (
            <button
              key={label}
              type="button"
              role="tab"
              className={styles.tab}
              aria-selected={index === selected}
              tabIndex={index === selected ? 0 : -1}
              onClick={() => scrollTo(index)}
              data-testid={testId}
            >
              {icon && <Icon icon={icon} size={18} />}
              {label}
            </button>
          ))}
        </div>
        <div ref={pager} className={styles.pager} onScroll={(event) => follow(event.currentTarget)}>
          {tabs.map(({ label, content }, index) => (
            <div key={label} className={styles.panel} role="tabpanel" aria-label={label} inert={index !== selected}>
              <div className={styles.content}>{content}</div>
            </div>
          ))}
        </div>
      </div>
    </ThemedPageBackground>
  )
}
