import SearchRounded from '@mui/icons-material/SearchRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import fieldStyles from './tool_field.module.css'
import styles from './tool_search_field.module.css'

interface ToolSearchFieldProps {
  hint: string
  value: string
  onChange: (text: string) => void
}

/** Searches a list on a tool page while the user types. */
export function ToolSearchField({ hint, value, onChange }: ToolSearchFieldProps) {
  return (
    <label className={fieldStyles.field}>
      <span className={styles.icon}>
        <Icon icon={SearchRounded} size={22} />
      </span>
      <input
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        className={`${fieldStyles.input} ${styles.input}`}
        aria-label={hint}
        placeholder={hint}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </label>
  )
}
