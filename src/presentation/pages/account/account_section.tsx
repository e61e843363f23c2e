/*
 * Lays out one titled block of an account page and the tappable rows that can fill it. The section
 * takes its rows as children and asks nothing of them, so other row widgets fit in as well. A row
 * is a single button showing icon, title and current value, and hands its tap to the caller.
 */
import type { ReactNode } from 'react'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './account_section.module.css'

/** A panel of rows under their title. */
export function AccountSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.section}>
      <h2>{title}</h2>
      <RowPanel>{children}</RowPanel>
    </section>
  )
}

interface AccountRowProps {
  icon: IconSource
  title: string
  value: string
  onTap: () => void
  /** For what takes something away from the user. */
  severe?: boolean
}

/**
 * `severe` has to be applied twice: the class restyles the row, while the icon box takes its
 * colour as a prop.
 */
export function AccountRow({ icon, title, value, onTap, severe = false }: AccountRowProps) {
  return (
    <button type="button" className={`${styles.row} ${severe ? styles.severe : ''}`} onClick={onTap}>
      <SoftIconBox icon={icon} size={36} color={severe ? 'var(--error)' : undefined} />
      <span className={styles.text}>
        <span className={styles.title}>{title}</span>
        <span className={styles.value}>{value}</span>
      </span>
      <ToolIcon name="chevron_right_rounded" size={20} />
    </button>
  )
}
