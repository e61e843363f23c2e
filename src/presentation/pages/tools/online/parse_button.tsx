/*
 * Draws the button that starts parsing a shared link and the line that reports why parsing failed.
 * Both take the same share object from the page: its `busy` flag swaps the button's icon and label
 * and disables it, and its `error` fills the alert.
 */
import { Button } from '@/presentation/widgets/basics/button'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './parse_button.module.css'
import type { useShareLink } from './use_share_link'

type ShareLink = ReturnType<typeof useShareLink>

interface ParseButtonProps {
  share: ShareLink
  label: string
  icon: IconSource
  onParse: () => unknown
}

/** Asks for the post behind the pasted link. It rests while that very link is asked for. */
export function ParseButton({ share: { busy }, label, icon, onParse }: ParseButtonProps) {
  return (
    <Button
      variant="contained"
      fullWidth
      disabled={busy}
      startIcon={busy ? <Spinner size={18} /> : <Icon icon={icon} size={20} />}
      onClick={onParse}
    >
      {busy ? '正在解析…' : label}
    </Button>
  )
}

/**
 * The paragraph is rendered even without an error, because screen readers announce a changed text
 * most reliably when the alert element is already on the page.
 */
export function ParseError({ share: { error } }: { share: ShareLink }) {
  return (
    <p role="alert" className={styles.error}>
      {error}
    </p>
  )
}
