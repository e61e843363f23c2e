import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import { useMemo, useState } from 'react'
import type { MadeFile } from '@/platform/images/write_picture'
import { type Form, useForm } from '@/presentation/models/form'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { drawnPictures } from './drawn_pictures'
import styles from './drawn_pictures.module.css'
import { LivePreview } from './live_preview'

/** Settings, how they look, and the picture made of them. */
export function DesignImageGeneratorPage({ tool }: ToolPageProps) {
  const row = drawnPictures[tool.id]
  if (!row) throw new Error(`no drawn picture ${tool.id}`)
  const task = useToolTask<{ made: MadeFile; name: string }>()
  const file = useResultFile(task)
  const ownForm = useForm(row.fields)
  // What was made of earlier settings must not be saved or shared as if it were of these.
  const drop = () => {
    task.dropResult()
    file.dismiss()
  }
  const form: Form = {
    ...ownForm,
    set(name, shown) {
      drop()
      const before = ownForm.shown
      ownForm.fill({ [name]: shown, ...row.follow?.({ ...before, [name]: shown }, before) })
    },
    fill(shown) {
      drop()
      ownForm.fill(shown)
    },
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form's values follow from what it shows
  const values = useMemo(() => form.peek(), [form.shown])
  const [seen, setSeen] = useState(values)
  if (values && values !== seen) setSeen(values)

  const save = ({ made, name }: { made: MadeFile; name: string }) =>
    file.save(made.bytes, name, made.mimeType, row.saved)
  const make = async () => {
    const result = await task.run(
      async (signal) => {
        const values = form.read()
        return { made: await row.make(values, signal), name: row.name(values) }
      },
      { done: row.done && (({ made }) => row.done?.(made) ?? ''), failed: '生成失败：', onError: 'clear' },
    )
    if (result && !row.saveLabel) await save(result)
  }
  const reset = () => {
    ownForm.reset()
    if (row.kept) ownForm.fill({ [row.kept]: ownForm.shown[row.kept] })
    task.clear()
    file.dismiss()
  }

  const { result, busy } = task
  const ready = row.saveLabel ? result : undefined
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={busy ? '生成中' : ready && row.saveLabel ? row.saveLabel : row.makeLabel}
      primaryIcon={ready || !row.saveLabel ? DownloadRounded : AutoAwesomeRounded}
      onPrimary={() => (ready ? save(ready) : make())}
      secondaryLabel={row.makeAgainLabel ?? row.resetLabel ?? '恢复默认'}
      onSecondary={row.makeAgainLabel ? make : reset}
    >
      <LivePreview title={row.previewTitle ?? '实时预览'} data-result>
        {seen && row.preview(seen)}
      </LivePreview>
      {row.panels.map(({ title, subtitle, names, presets = {}, swatches }) => (
        <ToolSectionPanel key={title} title={title} subtitle={subtitle}>
          <ToolFields form={form} names={names} panelTitle={title} />
          {Object.keys(presets).length > 0 && (
            <div className={styles.presets}>
              {Object.entries(presets).map(([label, shown]) => (
                <Button key={label} variant="soft" onClick={() => form.fill(shown)}>
                  {label}
                </Button>
              ))}
            </div>
          )}
          {swatches && (
            <div className={styles.swatches}>
              {swatches.colors.map((color) => (
                <button
                  key={color}
                  type="button"
                  title={color}
                  aria-label={color}
                  style={{ background: color }}
                  onClick={() => form.fill({ [swatches.name]: color })}
                />
              ))}
            </div>
          )}
        </ToolSectionPanel>
      ))}
    </ToolPageChrome>
  )
}
