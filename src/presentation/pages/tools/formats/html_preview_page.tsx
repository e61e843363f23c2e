import CodeRounded from '@mui/icons-material/CodeRounded'
import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import WebRounded from '@mui/icons-material/WebRounded'
import { useState } from 'react'
import { type HtmlPreviewDocument, prepare } from '@/domain/services/formats/html_preview_tools'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { HtmlPreviewSurface } from '@/presentation/widgets/surfaces/html_preview_surface'
import styles from './html_preview_page.module.css'

const sample = `<style>
  body {
    padding: 32px;
    font-family: system-ui;
    color: #28201d;
  }
  .demo {
    padding: 20px;
    border: 1px solid #ff6a2a;
    border-radius: 8px;
  }
  button {
    padding: 10px 16px;
    border: none;
    background: #ff6a2a;
    color: white;
  }
</style>
<div class="demo">
  <h1>HTML 实时预览</h1>
  <p>修改代码，然后点击更新预览。</p>
  <button onclick="this.textContent = '已点击'">试一试</button>
</div>`

const views = { editor: '编辑', preview: '预览' }

export function HtmlPreviewPage({ tool }: ToolPageProps) {
  const code = useTypedText(tool.id, sample)
  const [view, setView] = useState<keyof typeof views>('editor')
  const task = useToolTask<HtmlPreviewDocument>()
  const copy = useCopy(task, '完整 HTML 文档已复制')
  const file = useResultFile(task)
  const { result: page } = task

  const preview = async () => {
    const prepared = await task.run(() => prepare(code.value), {
      done: ({ wrapped }) => (wrapped ? 'HTML 片段已补全为完整文档并隔离预览' : 'HTML 文档已更新预览'),
      onError: 'clear',
    })
    if (prepared) setView('preview')
  }

  const clear = () => {
    code.value = ''
    task.clear()
    setView('editor')
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel="更新预览"
      primaryIcon={PlayArrowRounded}
      onPrimary={preview}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel
        title="HTML 工作区"
        icon={CodeRounded}
        subtitle="预览运行在无同源权限的 sandbox 中，页面代码不会访问Tessel数据"
        trailing={
          <>
            <CopyButton label="复制完整 HTML" onCopy={page && (() => copy(page.html))} />
            <SaveButton
              label="导出 HTML 文件"
              onSave={page && (() => file.save(page.html, 'tessel-preview.html', fileKinds.html.type))}
            />
          </>
        }
      >
        <SegmentedChoice
          label="视图"
          options={views}
          value={view}
          onChange={(chosen) => (chosen === 'preview' && !page ? preview() : setView(chosen))}
        />
      </ToolSectionPanel>
      <div hidden={view !== 'editor'}>
        <ToolSectionPanel title="HTML / CSS / JavaScript" icon={DataObjectRounded}>
          <ToolTextArea
            input={code}
            label="HTML / CSS / JavaScript"
            hint="<h1>Hello</h1>"
            sample={sample}
            minLines={15}
            maxLines={24}
            monospace
          />
        </ToolSectionPanel>
      </div>
      {view === 'preview' && (
        <ToolSectionPanel
          data-result
          title={page?.title ?? '页面预览'}
          icon={WebRounded}
          subtitle={page && `${page.tagCount} 个 HTML 元素 · sandbox 隔离运行`}
        >
          <div className={styles.preview}>{page ? <HtmlPreviewSurface html={page.html} /> : '等待预览'}</div>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
