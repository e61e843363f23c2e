import DriveFileRenameOutlineRounded from '@mui/icons-material/DriveFileRenameOutlineRounded'
import ErrorOutlineRounded from '@mui/icons-material/ErrorOutlineRounded'
import InsertDriveFileRounded from '@mui/icons-material/InsertDriveFileRounded'
import InventoryRounded from '@mui/icons-material/InventoryRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import * as UrlFilenameTools from '@/domain/services/text/url_filename_tools'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import styles from './url_filename_extractor_page.module.css'

const samples = 'https://example.com/files/%E6%8A%A5%E5%91%8A.pdf\nhttps://example.com/download?filename=data.csv'
const none: UrlFilenameTools.UrlFilenameResult[] = []

export function UrlFilenameExtractorPage({ tool }: ToolPageProps) {
  const links = useTypedText(tool.id, samples)
  const task = useToolTask<UrlFilenameTools.UrlFilenameResult[]>()
  const copyOne = useCopy(task, (name) => `已复制 ${name}`)
  const copyAll = useCopy(task, '全部有效文件名已复制')
  const { result: results = none } = task
  const found = results.filter(({ fileName }) => fileName).length

  const extract = () =>
    task.run(() => UrlFilenameTools.extractAll(links.value), {
      done: (all) => {
        const found = all.filter(({ fileName }) => fileName).length
        const text = `已识别 ${found}/${all.length} 个文件名`
        return found > 0 ? text : nothing(text)
      },
      onError: 'clear',
    })

  const clear = () => {
    links.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="提取文件名"
      primaryIcon={DriveFileRenameOutlineRounded}
      onPrimary={extract}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title="链接列表" icon={LinkRounded} subtitle="每行一条完整链接，最多 500 条">
        <ToolTextArea
          input={links}
          label="链接列表"
          hint="https://example.com/file.zip"
          sample={samples}
          minLines={7}
          maxLines={12}
          monospace
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="提取结果"
        icon={InventoryRounded}
        subtitle={
          results.length > 0 ? `${found} 个成功 · ${results.length - found} 个失败` : '逐条显示文件名与解析状态'
        }
        trailing={
          <CopyButton
            label="复制全部有效文件名"
            onCopy={found > 0 ? () => copyAll(UrlFilenameTools.copyText(results)) : undefined}
          />
        }
        data-result
      >
        {results.length > 0 ? (
          <GrowingList items={results}>
            {({ url, fileName, error }) => (
              <li className={styles.result}>
                <span className={fileName ? styles.file : styles.failure}>
                  <Icon icon={fileName ? InsertDriveFileRounded : ErrorOutlineRounded} size={24} />
                </span>
                <div className={styles.texts}>
                  <p className={styles.name}>{fileName ?? error}</p>
                  {/* One line is shown; a picture written as an address has millions of characters. */}
                  <p className={styles.url}>{url.slice(0, 200)}</p>
                </div>
                {fileName && <CopyButton label="复制此文件名" onCopy={() => copyOne(fileName)} />}
              </li>
            )}
          </GrowingList>
        ) : (
          <p className={styles.nothingYet}>提取结果将在这里显示</p>
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
