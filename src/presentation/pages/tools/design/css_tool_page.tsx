import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import CodeRounded from '@mui/icons-material/CodeRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import VisibilityRounded from '@mui/icons-material/VisibilityRounded'
import { useMemo, useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { cssTools } from './css_tools'
import styles from './css_tools.module.css'
import { LivePreview } from './live_preview'

/** Settings, how they look, and the CSS that looks so; all follow every touch. */
export function DesignCssToolPage({ tool }: ToolPageProps) {
  const row = cssTools[tool.id]
  if (!row) throw new Error(`no CSS tool ${tool.id}`)
  const { picture, file: kind, confirms, copied = 'CSS 已复制', copyLabel = '复制 CSS' } = row
  const form = useForm(row.fields)
  const task = useToolTask<unknown>()
  const file = useResultFile(task)
  const copy = useCopy(task, copied)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the form's values follow from what it shows
  const values = useMemo(() => form.peek(), [form.shown])
  // While a colour is being typed, the preview keeps the last one.
  const [seen, setSeen] = useState(values)
  if (values && values !== seen) setSeen(values)

  const write = (): { text: string; reason?: string } => {
    if (!values) return { text: '', reason: row.unreadable ?? '/* 请输入有效的 HEX 颜色 */' }
    try {
      return { text: row.write(values) }
    } catch (error) {
      return { text: '', reason: failureSentence(error) }
    }
  }
  const { text, reason } = write()
  const [worn, setWorn] = useState(text)
  if (text && text !== worn) {
    setWorn(text)
    // What was saved of earlier settings must not be shared as if it were of these.
    file.dismiss()
  }

  const copyText = async () => text !== '' && copy(text)
  const save = async () => {
    if (!picture) return
    const made = await task.run((signal) => picture.make(form.read(), signal), { failed: '导出失败：' })
    if (made) await file.save(made.bytes, picture.name, made.mimeType)
  }
  // Only said: the preview has followed every touch, and a page that moved would hide the settings behind it.
  const confirm = () => (reason ? task.fail(new FormatError(reason)) : task.say('处理完成'))
  const reset = () => {
    const { color } = form.shown
    form.reset()
    if (confirms) form.fill({ color })
    task.clear()
  }

  const main = picture
    ? { primaryLabel: task.busy ? '生成中' : picture.label, primaryIcon: DownloadRounded, onPrimary: save }
    : confirms
      ? { primaryLabel: '应用参数', primaryIcon: AutoFixHighRounded, onPrimary: confirm }
      : { primaryLabel: copyLabel, primaryIcon: ContentCopyRounded, onPrimary: copyText }

  const saveText = kind && values && text && (
    <div className={styles.actions}>
      <Button
        variant="soft"
        startIcon={<DownloadRounded />}
        onClick={() =>
          file.save(kind.content?.(values, text) ?? text, kind.name ?? `${tool.id}.${kind.extension}`, kind.type)
        }
      >
        {kind.label ?? `导出 ${kind.extension.toUpperCase()}`}
      </Button>
    </div>
  )
  const title = row.resultTitle ?? 'CSS 代码'
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      {...main}
      primaryEnabled={!task.busy && (confirms || text !== '')}
      secondaryLabel={picture ? '复制' : confirms ? '清空' : '重置'}
      onSecondary={picture ? copyText : reset}
    >
      <LivePreview title="实时预览" icon={VisibilityRounded}>
        {seen && row.preview(seen, worn)}
      </LivePreview>
      <ToolSectionPanel title={row.settingsTitle} icon={TuneRounded}>
        <ToolFields form={form} panelTitle={row.settingsTitle} />
      </ToolSectionPanel>
      {row.result ? (
        <ToolSectionPanel title={title} icon={CodeRounded} data-result>
          {values ? row.result(values) : reason}
          {saveText}
        </ToolSectionPanel>
      ) : (
        <ToolResultPanel
          title={title}
          value={text}
          placeholder={reason}
          monospace
          onCopy={copyText}
          copyLabel="复制 CSS"
          footer={saveText}
        />
      )}
    </ToolPageChrome>
  )
}
