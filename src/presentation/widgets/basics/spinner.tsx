import styles from './spinner.module.css'

/** Turns while something is on its way, in the colour of the text around it: for the tabs, which have no MUI controls. */
export function Spinner({ size }: { size: number }) {
  return <span className={styles.spinner} style={{ width: size, height: size }} />
}
