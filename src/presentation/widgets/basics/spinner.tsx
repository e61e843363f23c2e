import styles from './spinner.module.css'

interface SpinnerProps {
  /** One with a size is in the colour of the text around it; one without stands for a whole page that is on its way. */
  size?: number
  /** What it is read aloud as. */
  label?: string
  className?: string
}

/** Turns while something is on its way. */
export function Spinner({ size, label, className = '' }: SpinnerProps) {
  return (
    <span
      className={`${styles.spinner} ${size ? '' : styles.large} ${className}`}
      style={{ width: size, height: size }}
      {...(label && { role: 'progressbar', 'aria-label': label })}
    />
  )
}
