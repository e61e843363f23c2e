import styles from './upload_placeholder.module.css'

/** What a page shows before an image is chosen. It takes the height around it; in a low one it shows no hint. */
export function ImageUploadPlaceholder({ label, hint }: { label: string; hint: string }) {
  return (
    <div className={styles.room}>
      <div className={styles.placeholder} role="img" aria-label={label} title={label}>
        <img className={styles.image} src="assets/illustrations/image_upload_common.avif" alt="" />
        <span className={styles.label}>{label}</span>
        <span className={styles.hint}>{hint}</span>
      </div>
    </div>
  )
}
