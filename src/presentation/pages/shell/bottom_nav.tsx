import type { CSSProperties } from 'react'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './bottom_nav.module.css'
import { type ShellTabName, ShellTabs, shellTabs } from './shell_tabs'

const items: Readonly<Record<ShellTabName, { label: string; icon: ToolIconName }>> = {
  home: { label: '首页', icon: 'home_rounded' },
  tools: { label: '工具库', icon: 'grid_view_rounded' },
  favorites: { label: '收藏', icon: 'star_rounded' },
  profile: { label: '我的', icon: 'person_rounded' },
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
          <ToolIcon name={items[name].icon} size={24} />
          {items[name].label}
        </button>
      ))}
    </nav>
  )
}
