import styles from './external_web_surface.module.css'

/** Runs a document of the user's by itself: its scripts reach neither the app nor what it has stored. */
export function HtmlPreviewSurface({ html }: { html: string }) {
  return <iframe className={styles.page} title="HTML 预览" sandbox="allow-scripts" srcDoc={html} />
}
