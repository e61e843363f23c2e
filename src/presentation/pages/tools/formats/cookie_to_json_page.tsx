import CookieRounded from '@mui/icons-material/CookieRounded'
import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import TableRowsRounded from '@mui/icons-material/TableRowsRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import type { CookieEntry, CookieJsonResult } from '@/domain/services/formats/cookie_json_tools'
import { formatsService } from '@/platform/workers/formats/formats_worker'
import { choice, toggle } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './cookie_to_json_page.module.css'

const fields = {
  policy: choice('重复名称处理', {
    lastWins: '保留最后一个值',
    firstWins: '保留第一个值',
    collectValues: '收集为数组',
  }),
  decode: toggle('解码 URL 编码值', true, '例如 hello%20world → hello world'),
  pretty: toggle('美化 JSON 缩进', true),
}

export function CookieToJsonPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const form = useForm(fields)
  const task = useToolTask<CookieJsonResult>()
  const copy = useCopy(task, 'JSON 已复制')
  const hasText = useTextFact(text, ({ isBlank }) => !isBlank)
  const { result } = task

  const convert = () =>
    task.run((signal) => formatsService.run('cookieToJson', [text.content, form.read()], signal), {
      done: ({ entries }) => `已解析 ${entries.length} 个 Cookie 键值`,
      onError: 'clear',
    })

  const clear = () => {
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换为 JSON"
      primaryIcon={DataObjectRounded}
      primaryEnabled={hasText && !task.busy}
      onPrimary={convert}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel
        title="Cookie 请求头"
        icon={CookieRounded}
        subtitle="输入 Cookie: 后的内容；每个键值使用分号分隔"
      >
        <ToolTextArea
          input={text}
          label="Cookie 请求头"
          hint="session=abc123; theme=dark; name=Tom%20Lee"
          maxLines={12}
          monospace
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="转换设置" icon={TuneRounded}>
        <ToolFields form={form} />
      </ToolSectionPanel>
      {result && <CookiePreview entries={result.entries} />}
      <ToolResultPanel
        title="JSON 结果"
        value={result?.json ?? ''}
        placeholder="转换后会在这里生成 JSON 对象"
        onCopy={copy}
        monospace
      />
    </ToolPageChrome>
  )
}

const mostShown = 8

function CookiePreview({ entries }: { entries: readonly CookieEntry[] }) {
  const { length } = entries
  const subtitle = length > mostShown ? `显示前 ${mostShown} 项，共 ${length} 项` : `共 ${length} 项`
  return (
    <ToolSectionPanel title="键值预览" icon={TableRowsRounded} subtitle={subtitle}>
      <table className={styles.preview}>
        <tbody>
          {entries.slice(0, mostShown).map(({ name, value }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: names may repeat, and all rows change at once
            <tr key={index}>
              <th scope="row">
                <span>{name}</span>
              </th>
              <td>
                <span>{value || '（空值）'}</span>
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </ToolSectionPanel>
  )
}
