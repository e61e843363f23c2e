import BookmarkRemoveRounded from '@mui/icons-material/BookmarkRemoveRounded'
import DeselectRounded from '@mui/icons-material/DeselectRounded'
import SelectAllRounded from '@mui/icons-material/SelectAllRounded'
import type { ToolItem } from '@/domain/entities/tool_item'
import { Button } from '@/presentation/widgets/basics/button'
import { isAllSelected, type Selection, toggleAll } from './favorite_list'
import styles from './manage_row.module.css'

interface ManageRowProps {
  selection: Selection
  listed: readonly ToolItem[]
  onSelect: (selection: Selection) => void
  onRemove: (ids: readonly string[]) => void
}

/** Selects all that are listed, and removes what is selected. It stays in sight while the list scrolls. */
export function ManageRow({ selection, listed, onSelect, onRemove }: ManageRowProps) {
  const all = isAllSelected(selection, listed)
  return (
    <div className={styles.row}>
      <Button
        className={styles.all}
        startIcon={all ? <DeselectRounded /> : <SelectAllRounded />}
        onClick={() => onSelect(toggleAll(selection, listed))}
      >
        {all ? '取消全选' : '全选'}
      </Button>
      <Button
        variant="contained"
        severe
        startIcon={<BookmarkRemoveRounded />}
        disabled={selection.size === 0}
        onClick={() => onRemove([...selection])}
      >
        取消收藏 ({selection.size})
      </Button>
    </div>
  )
}
