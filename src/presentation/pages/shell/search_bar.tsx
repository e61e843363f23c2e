import type { FormEvent } from 'react'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './search_bar.module.css'

interface SearchBarProps {
  hint: string
  /** Runs the search at once; without `onChange`, opens the page that searches. */
  onSearch: () => void
  value?: string
  /** Without it the bar can't be typed into: all of it is one button. */
  onChange?: (text: string) => void
  compact?: boolean
  autoFocus?: boolean
}

export function SearchBar({ hint, onSearch, value, onChange, compact = false, autoFocus }: SearchBarProps) {
  const look = `${styles.bar} ${compact ? styles.compact : ''}`
  if (!onChange) {
    return (
      <button type="button" className={look} onClick={onSearch}>
        <ToolIcon name="search_rounded" size={31} />
        <span className={styles.hint}>{hint}</span>
        <span className={styles.search}>搜索</span>
      </button>
    )
  }

  const submit = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault()
    // The on-screen keyboard makes room for what was found.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    onSearch()
  }
  return (
    <search>
      <form className={look} onSubmit={submit}>
        <ToolIcon name="search_rounded" size={compact ? 27 : 31} />
        <input
          type="search"
          enterKeyHint="search"
          autoComplete="off"
          className={styles.field}
          aria-label={hint}
          placeholder={hint}
          value={value}
          onChange={(event) => onChange(event.target.value)}
          // biome-ignore lint/a11y/noAutofocus: only the page that was opened to search asks for it
          autoFocus={autoFocus}
        />
        <button type="submit" className={styles.search}>
          搜索
        </button>
      </form>
    </search>
  )
}
