import SortRounded from '@mui/icons-material/SortRounded'
import { useRef } from 'react'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Icon } from '@/presentation/widgets/basics/icon'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { type FavoriteSortMode, favoriteSortModes } from './favorite_list'
import styles from './favorite_search_row.module.css'

interface FavoriteSearchRowProps {
  search: string
  onSearch: (text: string) => void
  sortMode: FavoriteSortMode
  onSort: (mode: FavoriteSortMode) => void
}

export function FavoriteSearchRow({ search, onSearch, sortMode, onSort }: FavoriteSearchRowProps) {
  const navigator = useNavigator()
  const field = useRef<HTMLInputElement>(null)

  const clear = () => {
    onSearch('')
    field.current?.focus()
  }
  const chooseOrder = async (button: HTMLElement) => {
    const mode = await chooseFromMenu(navigator, button, favoriteSortModes, sortMode)
    if (mode) onSort(mode)
  }

  return (
    <div className={styles.row}>
      <search className={styles.search}>
        <ToolIcon name="search_rounded" size={20} />
        <input
          ref={field}
          type="search"
          autoComplete="off"
          enterKeyHint="search"
          aria-label="搜索已收藏工具"
          placeholder="搜索已收藏工具"
          value={search}
          onChange={(event) => onSearch(event.target.value)}
        />
        {search.trim() !== '' && (
          <button type="button" aria-label="清除搜索" title="清除搜索" onClick={clear}>
            <ToolIcon name="close_rounded" size={18} />
          </button>
        )}
      </search>
      <button
        type="button"
        className={styles.sort}
        aria-label="收藏排序"
        title="收藏排序"
        onClick={(event) => chooseOrder(event.currentTarget)}
      >
        <Icon icon={SortRounded} size={22} />
      </button>
    </div>
  )
}
