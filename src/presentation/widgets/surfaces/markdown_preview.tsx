import DOMPurify from 'dompurify'
import { useEffect, useEffectEvent, useMemo } from 'react'
import { markdownService } from '@/platform/workers/text/markdown_worker'
import { type TextInput, useAfterEdit } from '@/presentation/models/text_input'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import styles from './markdown_preview.module.css'

/** What a document consists of: nothing that runs, asks for input, or reaches out of the preview. */
const elements =
  'a b blockquote br code dd del details div dl dt em h1 h2 h3 h4 h5 h6 hr i img input ins kbd li mark ol p pre q s ' +
  'small span strong sub summary sup table tbody td tfoot th thead tr u ul'
const attributes = 'align alt checked disabled height href open src start title type width'
const allowed = {
  ALLOWED_TAGS: elements.split(' '),
  ALLOWED_ATTR: attributes.split(' '),
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
}

const purifier = DOMPurify(window)
purifier.addHook('afterSanitizeAttributes', (element) => {
  // A relative address, which "http:x" is too, would lead to a page or file of the app itself.
  if (!/^(?:https?:\/\/|mailto:|tel:)/i.test(element.getAttribute('href') ?? '')) element.removeAttribute('href')
  if (!/^(?:https?:\/\/|data:image\/)/i.test(element.getAttribute('src') ?? '')) element.removeAttribute('src')
  if (element.hasAttribute('href')) {
    element.setAttribute('target', '_blank')
    element.setAttribute('rel', 'noopener noreferrer')
  }
  if (element.matches('input')) {
    element.setAttribute('type', 'checkbox')
    element.setAttribute('disabled', '')
  }
})

interface MarkdownPreviewProps {
  source: TextInput
  /** Hidden, it costs the typing nothing. */
  shown: boolean
}

export function MarkdownPreview({ source, shown }: MarkdownPreviewProps) {
  const task = useToolTask<readonly string[]>()
  const draw = () => {
    if (!shown) return
    const text = source.length > 0 ? source.content : '暂无内容'
    task.run((signal) => markdownService.run('toHtmlPieces', [text], signal))
  }

  const drawAtOnce = useEffectEvent(draw)
  useEffect(() => {
    if (shown) drawAtOnce()
  }, [shown])
  useAfterEdit(source, draw)

  return (
    <section className={styles.preview} aria-label="预览" aria-busy={task.busy}>
      {task.notice && <p role="alert">{task.notice.text}</p>}
      {task.busy && !task.result && <p className={styles.busy}>正在排版…</p>}
      <GrowingList items={task.result ?? []} subject={source} step={1}>
        {(html) => <Piece html={html} />}
      </GrowingList>
    </section>
  )
}

function Piece({ html }: { html: string }) {
  const safe = useMemo(() => ({ __html: purifier.sanitize(html, allowed) }), [html])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised in the line above
  return <li className={styles.document} dangerouslySetInnerHTML={safe} />
}
