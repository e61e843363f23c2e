import type { ComponentProps, ReactNode } from 'react'
import styles from './button.module.css'

interface ButtonProps extends ComponentProps<'button'> {
  /** `soft` is for what can be done with a result: quieter than a page's main action, plainer to see than mere text. */
  variant?: 'text' | 'soft' | 'outlined' | 'contained'
  /** For what takes something away from the user. */
  severe?: boolean
  /** As wide as there is room. */
  fullWidth?: boolean
  startIcon?: ReactNode
  endIcon?: ReactNode
}

export function Button(props: ButtonProps) {
  const { variant = 'text', severe, fullWidth, startIcon, endIcon, className = '', children, ...others } = props
  return (
    <button
      type="button"
      className={`${styles.button} ${className}`}
      data-look={variant}
      data-severe={severe}
      data-wide={fullWidth}
      {...others}
    >
      {startIcon && <span className={styles.start}>{startIcon}</span>}
      {children}
      {endIcon && <span className={styles.end}>{endIcon}</span>}
    </button>
  )
}

/** A round button with nothing but an icon; `aria-label` says what it does. */
export function IconButton({ className = '', ...props }: ComponentProps<'button'>) {
  return <button type="button" className={`${styles.iconButton} ${className}`} {...props} />
}
