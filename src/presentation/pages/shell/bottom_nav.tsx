import type { CSSProperties } from 'react'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './bottom_nav.module.css'
import { type ShellTabName, ShellTabs, shellTabs, shellTabTitles } from './shell_tabs'

const icons: Readonly<Record<ShellTabName, ToolIconName>> = {
  home: 'home_rounded',
  tools: 'grid_view_rounded',
  favorites: 'star_rounded',
  profile: 'person_rounded',
}

/** The floating bar with the four tabs. The highlight slides to the one in front. */
export function BottomNav({ current }: { current: ShellTabName }) {
  return (
    <nav className={styles.bar} style={{ '--index': shellTabs.indexOf(current) } as CSSProperties}>
      <span className={styles.highlight} />
      {shellTabs.map((name) => (
        <button
          key={name}
          type="button"
          className={styles.item}
          aria-current={name === current ? 'page' : undefined}
          onClick={() => ShellTabs.choose(name)}
        >
          <ToolIcon name={icons[name]} size={24} />
          {shellTabTitles[name]}
        </button>
      ))}
    </nav>
  )
}
