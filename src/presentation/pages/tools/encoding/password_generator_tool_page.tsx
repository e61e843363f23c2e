import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import * as GenerationTools from '@/domain/services/encoding/generation_tools'
import { slider, toggle } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ShareBar } from '@/presentation/widgets/results/share_bar'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './password_generator_tool_page.module.css'

const fields = {
  length: slider('密码长度', 16, { min: 4, max: 64, unit: '位' }),
  upperCase: toggle('大写字母 A-Z', true),
  lowerCase: toggle('小写字母 a-z', true),
  digits: toggle('数字 0-9', true),
  symbols: toggle('特殊符号', true),
}

export function PasswordGeneratorToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useToolTask<string>()
  const copy = useCopy(task, '密码已复制到剪贴板')
  const { result = '' } = task
  const { length, ...classes } = form.shown
  const classCount = Object.values(classes).filter(Boolean).length

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成安全密码"
      primaryIcon={AutoAwesomeRounded}
      primaryEnabled={classCount > 0}
      onPrimary={() => task.run(() => GenerationTools.password(length, classes))}
      secondaryLabel="复制"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <ToolResultPanel
        title="密码"
        value={result}
        placeholder="点击下方按钮生成密码"
        onCopy={copy}
        copyLabel="复制密码"
        monospace
        emphasize
        footer={<Strength value={Math.min(1, (length / 24) * 0.6 + (classCount / 4) * 0.4)} />}
      />
      <SoftPanel>
        <ToolFields form={form} />
      </SoftPanel>
    </ToolPageChrome>
  )
}

/** Of a password with these settings, not of the one shown. */
function Strength({ value }: { value: number }) {
  const level = value > 0.78 ? '高' : value > 0.5 ? '中' : '低'
  return (
    <div className={styles.strength}>
      <ShareBar share={value} />
      强度：{level}
    </div>
  )
}
