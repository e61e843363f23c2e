import { useCallback } from 'react'
import styles from './external_web_surface.module.css'

/** Runs a document of the user's by itself: its scripts reach neither the app nor what it has stored. */
export function HtmlPreviewSurface({ html }: { html: string }) {
  const fill = useCallback(
    (frame: HTMLIFrameElement | null) =>
      // Once: the document that it becomes loads too.
      frame?.addEventListener('load', () => frame.contentWindow?.postMessage(html, '*'), { once: true }),
    [html],
  )
  return (
    <iframe
      key={html}
      ref={fill}
      className={styles.page}
      title="HTML 预览"
      sandbox="allow-scripts"
      src="/preview.html"
    />
  )
}
