import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import EditRounded from '@mui/icons-material/EditRounded'
import FormatClearRounded from '@mui/icons-material/FormatClearRounded'
import HtmlRounded from '@mui/icons-material/HtmlRounded'
import RedoRounded from '@mui/icons-material/RedoRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import UndoRounded from '@mui/icons-material/UndoRounded'
import VisibilityRounded from '@mui/icons-material/VisibilityRounded'
import { useEffect, useEffectEvent, useState } from 'react'
import { useNotifier } from '@/core/change_notifier'
import { parseUri } from '@/core/uri'
import type * as RichTextTools from '@/domain/services/text/rich_text_tools'
import { richTextService } from '@/platform/workers/text/rich_text_worker'
import { useKept, withDraft } from '@/presentation/models/draft'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolbarButton } from '@/presentation/widgets/basics/toolbar_button'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { LinkDialog } from './link_dialog'
import { RichController } from './rich_controller'
import { openRichDraft, richDraft } from './rich_draft'
import styles from './rich_text_editor_page.module.css'
import { RichTextField } from './rich_text_field'

const sample = '项目周报\n本周完成了工具页面规范和文件导出流程。\n下一步继续完善跨平台媒体能力。'

export const RichTextEditorPage = withDraft(richDraft, ({ tool, draft }) => {
  const editor = useNotifier(useState(() => openRichDraft(draft.found) ?? new RichController(sample))[0])
  useKept(draft, () => editor.parts, editor.edits)
  const [preview, setPreview] = useState(false)
  const task = useToolTask<string>()
  const file = useResultFile(task)
  const copy = useCopy(task, 'HTML 已复制')
  const navigator = useNavigator()

  // What was said is over with the next edit or selection; running work goes on.
  const changed = useEffectEvent(() => task.notice && !task.busy && task.clear())
  useEffect(() => editor.addListener(() => changed()), [editor])

  const format = (style: RichTextTools.RichTextStyle) => {
    if (!editor.selection) return task.say('请先选择需要设置样式的文字', 'error')
    editor.addMark({ ...editor.selection, ...style })
    task.say('样式已应用到选区')
  }

  const link = async () => {
    if (!editor.selection) return task.say('请先选择链接文字', 'error')
    const address = await navigator.show<string>((shown) => <LinkDialog {...shown} />)
    editor.focus()
    if (!address) return
    if (/^(https?|mailto)$/.test(parseUri(address)?.scheme ?? '')) format({ link: address })
    else task.say('链接仅支持 http、https 或 mailto', 'error')
  }

  const withHtml = async (deliver: (html: string) => Promise<unknown>) => {
    const html = await task.run((signal) => richTextService.run('toHtml', [editor.text, editor.marks], signal))
    if (html !== undefined) await deliver(html)
  }

  const exportHtml = () => withHtml((html) => file.save(html, 'rich-document.html', 'text/html;charset=utf-8'))

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel="导出 HTML"
      primaryIcon={DownloadRounded}
      onPrimary={exportHtml}
      primaryEnabled={!task.busy && !editor.isBlank}
      secondaryLabel="清空"
      onSecondary={editor.length > 0 ? () => editor.clearDocument() : undefined}
    >
      <ToolSectionPanel
        title="富文本工作区"
        icon={TextFieldsRounded}
        subtitle={preview ? '只读排版预览' : '选择文字后使用工具栏设置样式'}
        trailing={
          <div className={styles.actions}>
            {!preview && (
              <>
                <ToolbarButton
                  label="撤销"
                  icon={UndoRounded}
                  onPress={() => editor.undo()}
                  disabled={!editor.canUndo}
                />
                <ToolbarButton
                  label="重做"
                  icon={RedoRounded}
                  onPress={() => editor.redo()}
                  disabled={!editor.canRedo}
                />
              </>
            )}
            <ToolbarButton
              label={preview ? '返回编辑' : '预览'}
              icon={preview ? EditRounded : VisibilityRounded}
              onPress={() => setPreview(!preview)}
            />
          </div>
        }
      >
        <RichTextField editor={editor} preview={preview} onFormat={format} onLink={link} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="文档交付"
        icon={HtmlRounded}
        subtitle={`${editor.length} 个字符 · ${editor.marks.length} 个样式标记`}
      >
        <div className={styles.delivery}>
          <Button
            variant="soft"
            startIcon={<ContentCopyRounded />}
            disabled={editor.length === 0 || task.busy}
            onClick={() => withHtml(copy)}
          >
            复制 HTML
          </Button>
          <Button
            variant="outlined"
            startIcon={<FormatClearRounded />}
            disabled={editor.marks.length === 0}
            onClick={() => editor.clearFormatting()}
          >
            清除格式
          </Button>
        </div>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
})
