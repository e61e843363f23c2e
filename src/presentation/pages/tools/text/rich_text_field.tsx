import { useEffect, useRef, useState } from 'react'
import type { RichTextStyle } from '@/domain/services/text/rich_text_tools'
import fieldStyles from '@/presentation/widgets/fields/tool_text_area.module.css'
import { KeyboardTools } from '@/presentation/widgets/pages/keyboard_dismiss_overlay'
import { FormatToolbar } from './format_toolbar'
import type { RichController } from './rich_controller'
import styles from './rich_text_editor_page.module.css'

interface RichTextFieldProps {
  editor: RichController
  preview: boolean
  onFormat: (style: RichTextStyle) => void
  onLink: () => void
}

/** The document with its toolbar; as a preview without it. */
export function RichTextField({ editor, preview, onFormat, onLink }: RichTextFieldProps) {
  const element = useRef<HTMLDivElement>(null)
  const [editing, setEditing] = useState(false)
  useEffect(() => (element.current ? editor.attach(element.current) : undefined), [editor])
  useEffect(() => editor.showPreview(preview), [editor, preview])

  return (
    <>
      {!preview && (
        <div className={styles.toolbarPlace}>
          <KeyboardTools editing={editing}>
            <FormatToolbar onFormat={onFormat} onLink={onLink} />
          </KeyboardTools>
        </div>
      )}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the focus is that of the editor inside */}
      <div
        ref={element}
        className={`${fieldStyles.editor} ${styles.field}`}
        onFocus={() => setEditing(true)}
        onBlur={() => setEditing(false)}
      />
    </>
  )
}
