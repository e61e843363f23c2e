import AddBoxRounded from '@mui/icons-material/AddBoxRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import EditNoteRounded from '@mui/icons-material/EditNoteRounded'
import LanguageRounded from '@mui/icons-material/LanguageRounded'
import OutputRounded from '@mui/icons-material/OutputRounded'
import { markdownService } from '@/platform/workers/text/markdown_worker'
import { withDraft } from '@/presentation/models/draft'
import { textDraft, useDraftInput } from '@/presentation/models/text_draft'
import { useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolbarButton } from '@/presentation/widgets/basics/toolbar_button'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { TextViews } from '@/presentation/widgets/fields/text_views'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { MarkdownPreview } from '@/presentation/widgets/surfaces/markdown_preview'
import styles from './markdown_editor_page.module.css'

const templateLabels = { heading: '小标题', list: '无序列表', code: '代码块', quote: '引用' }

const templates: Readonly<Record<keyof typeof templateLabels, string>> = {
  heading: '\n## 小标题\n\n',
  list: '\n- 列表项\n- 列表项\n',
  code: '\n```text\n代码\n```\n',
  quote: '\n> 引用内容\n',
}

const sample = '# 新建文档\n\n在这里开始记录内容。'

export const MarkdownEditorPage = withDraft(textDraft('markdown'), ({ tool, draft }) => {
  const source = useDraftInput(draft, sample)
  const isEmpty = useTextFact(source, ({ length }) => length === 0)
  const isBlank = useTextFact(source, ({ isBlank }) => isBlank)
  const task = useToolTask<string>()
  const file = useResultFile(task)
  const copy = useCopy(task, 'Markdown 已复制')
  const navigator = useNavigator()

  const insertTemplate = async (button: HTMLElement) => {
    const template = await chooseFromMenu(navigator, button, templateLabels)
    if (template) source.insert(templates[template])
  }

  const exportHtml = async () => {
    const content = await task.run((signal) => markdownService.run('toHtml', [source.content], signal))
    if (content === undefined) return
    await file.save(pageAround(content), 'document.html', 'text/html;charset=utf-8')
  }

  const clear = async () => {
    const question = { title: '清空文档', text: '写好的内容会全部清除，不能恢复。', yes: '清空', severe: true }
    if (source.value !== sample && !(await confirm(navigator, question))) return
    source.value = ''
    task.say('已清空文档')
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel="导出 Markdown"
      primaryIcon={DownloadRounded}
      onPrimary={() => file.save(source.value, 'document.md', 'text/markdown;charset=utf-8')}
      primaryEnabled={!isBlank && !task.busy}
      secondaryLabel="清空"
      onSecondary={isEmpty ? undefined : clear}
    >
      <ToolSectionPanel
        title="编辑器"
        icon={EditNoteRounded}
        trailing={<ToolbarButton label="插入模板" icon={AddBoxRounded} onPress={insertTemplate} opensMenu />}
      >
        <TextViews input={source} preview={MarkdownPreview}>
          <ToolTextArea
            input={source}
            label="编辑器"
            hint="使用 Markdown 语法输入内容"
            minLines={14}
            maxLines={22}
            monospace
          />
        </TextViews>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="结果交付"
        icon={OutputRounded}
        subtitle="Markdown 保留源文件；HTML 使用 GitHub 风格解析器生成"
      >
        <div className={styles.delivery}>
          <Button
            variant="soft"
            startIcon={<ContentCopyRounded />}
            disabled={isEmpty}
            onClick={() => copy(source.value)}
          >
            复制 Markdown
          </Button>
          <Button variant="soft" startIcon={<LanguageRounded />} disabled={isEmpty || task.busy} onClick={exportHtml}>
            导出 HTML
          </Button>
        </div>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
})

/**
 * Parts of the text may come from somebody else: opened as a page, they neither run scripts nor lead away from it. No policy
 * keeps a `<meta>` from doing that.
 */
function pageAround(content: string): string {
  const policy = "script-src 'none'; object-src 'none'; base-uri 'none'; form-action 'none'"
  const body = content.replace(/<(?=meta\b)/gi, '&lt;')
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta http-equiv="Content-Security-Policy" content="${policy}"><meta name="viewport" content="width=device-width"><body>${body}</body></html>`
}
