import AccountTreeRounded from '@mui/icons-material/AccountTreeRounded'
import SubdirectoryArrowRightRounded from '@mui/icons-material/SubdirectoryArrowRightRounded'
import { developerTextService } from '@/platform/workers/text/developer_text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'
import styles from './directory_tree_tool_page.module.css'

const sample = 'project/\n├── src/\n│   └── main.ts\n└── test/'
const none: string[] = []

export function DirectoryTreeToolPage({ tool }: ToolPageProps) {
  const tree = useTypedText(tool.id)
  const [useBackslashes, setUseBackslashes] = useKeptState('useBackslashes', false)
  const task = useToolTask<string[]>()
  const copyAll = useCopy(task, '路径列表已复制')
  const { result: paths = none } = task

  const convert = () => {
    const separator = useBackslashes ? '\\' : '/'
    return task.run((signal) => developerTextService.run('directoryTreeToPaths', [tree.content, separator], signal), {
      done: ({ length }) => (length > 0 ? `已生成 ${length} 条路径` : nothing('没有识别到目录节点')),
    })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成路径列表"
      primaryIcon={AccountTreeRounded}
      onPrimary={convert}
      secondaryLabel="复制全部"
      onSecondary={paths.length > 0 ? () => copyAll(paths.join('\n')) : undefined}
    >
      <ToolSectionPanel title="目录树文本">
        <ToolTextArea label="目录树文本" hint={sample} input={tree} minLines={10} maxLines={20} monospace />
        <ToolOptionSwitch title="使用 Windows 反斜杠" value={useBackslashes} onChange={setUseBackslashes} />
      </ToolSectionPanel>
      <FoundItemsPanel title="规范路径" unit="条" items={paths} placeholder="等待转换">
        {(path) => (
          <li className={styles.path}>
            <SubdirectoryArrowRightRounded style={{ fontSize: 18 }} />
            <code>{path}</code>
          </li>
        )}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}
