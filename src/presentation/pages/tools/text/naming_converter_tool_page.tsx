import CodeRounded from '@mui/icons-material/CodeRounded'
import * as TextTools from '@/domain/services/text/text_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './naming_converter_tool_page.module.css'

const namingStyles: readonly { style: TextTools.NamingStyle; label: string; sample: string }[] = [
  { style: 'camel', label: '小驼峰 camelCase', sample: 'userProfile' },
  { style: 'pascal', label: '大驼峰 PascalCase', sample: 'UserProfile' },
  { style: 'snake', label: '下划线 snake_case', sample: 'user_profile' },
  { style: 'kebab', label: '短横线 kebab-case', sample: 'user-profile' },
  { style: 'constant', label: '常量 CONSTANT_CASE', sample: 'USER_PROFILE' },
]

export function NamingConverterToolPage({ tool }: ToolPageProps) {
  const [name, setName] = useKeptState('name', '')
  const [chosen, setChosen] = useKeptState<TextTools.NamingStyle>('chosen', 'camel')
  const task = useToolTask<string>()
  const copy = useCopy(task, '命名结果已复制')
  const { result = '' } = task

  const convert = () => task.run(() => TextTools.convertNamingStyle(name, chosen), { done: '命名格式转换完成' })

  const choose = (style: TextTools.NamingStyle) => {
    setChosen(style)
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换命名格式"
      primaryIcon={CodeRounded}
      onPrimary={convert}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <ToolSectionPanel title="源名称">
        <ToolField
          label="源名称"
          hideLabel
          monospace
          placeholder="user_profile / UserProfile / user-profile"
          autoCapitalize="none"
          spellCheck={false}
          value={name}
          onChange={(typed) => {
            setName(typed)
            task.dropResult()
          }}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="目标格式">
        <div role="radiogroup" aria-label="目标格式">
          {namingStyles.map(({ style, label, sample }) => (
            <label key={style} className={styles.choice}>
              <input type="radio" name="naming-style" checked={style === chosen} onChange={() => choose(style)} />
              <span className={styles.texts}>
                {label}
                <code>{sample}</code>
              </span>
            </label>
          ))}
        </div>
      </ToolSectionPanel>
      <ToolResultPanel title="转换结果" value={result} onCopy={copy} monospace />
    </ToolPageChrome>
  )
}
