import * as TextTools from '@/domain/services/text/text_tools'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ConfirmedTextUtilityPage } from './confirmed_text_utility_page'

export function FancyNicknameGeneratorToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const task = useToolTask<string>()
  const decorate = () => task.run(() => TextTools.decorateNickname(text.value))

  return <ConfirmedTextUtilityPage tool={tool} text={text} task={task} primaryLabel="生成昵称" onPrimary={decorate} />
}
