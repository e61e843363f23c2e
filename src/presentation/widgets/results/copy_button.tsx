import CheckRounded from '@mui/icons-material/CheckRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import { type ReactNode, useEffect, useState } from 'react'
import { Button } from '@/presentation/widgets/basics/button'
import styles from './copy_button.module.css'

interface CopyButtonProps {
  /** What it copies, as in "复制结果". */
  label: string
  /** Tells whether it copied, which the button then confirms. Without it the button is disabled. */
  onCopy?: () => Promise<boolean>
}

/** Made once, so that the icons of a long list aren't drawn anew with each of its results. */
const marksOf = (fontSize: number, className?: string) => ({
  copy: <ContentCopyRounded className={className} style={{ fontSize }} />,
  copied: <CheckRounded className={className} style={{ fontSize }} />,
})
const buttonMarks = marksOf(20)
const rowMarks = marksOf(18, styles.mark)

/** The copy icon at the end of a heading or a row, which stays as high as without it. */
export function CopyButton({ label, onCopy }: CopyButtonProps) {
  const { mark, copy } = useCopying(onCopy)
  return (
    <button type="button" className={styles.button} title={label} aria-label={label} disabled={!onCopy} onClick={copy}>
      {buttonMarks[mark]}
    </button>
  )
}

/** The same with its label as words. */
export function CopyWordsButton({ label, onCopy }: CopyButtonProps) {
  const { mark, copy } = useCopying(onCopy)
  return (
    <Button variant="outlined" startIcon={buttonMarks[mark]} disabled={!onCopy} onClick={copy}>
      {label}
    </Button>
  )
}

/** A whole row that copies what it shows. The icon at its end is a mark only. */
export function CopyRow({ label, onCopy, children }: Required<CopyButtonProps> & { children: ReactNode }) {
  const { mark, copy } = useCopying(onCopy)
  return (
    <button type="button" className={styles.row} title={label} onClick={copy}>
      {children}
      {rowMarks[mark]}
    </button>
  )
}

/** For a moment after copying the icon is a check mark. */
function useCopying(onCopy: CopyButtonProps['onCopy']) {
  const [copied, setCopied] = useState(false)
  useEffect(() => {
    if (!copied) return
    const end = setTimeout(() => setCopied(false), 1500)
    return () => clearTimeout(end)
  }, [copied])
  return {
    mark: copied ? ('copied' as const) : ('copy' as const),
    copy: async () => setCopied((await onCopy?.()) ?? false),
  }
}
