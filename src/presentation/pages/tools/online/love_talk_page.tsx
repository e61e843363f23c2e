import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import ChatBubbleOutlineRounded from '@mui/icons-material/ChatBubbleOutlineRounded'
import HistoryRounded from '@mui/icons-material/HistoryRounded'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import { trim } from '@/core/text'
import { gatewayAddress } from '@/data/remote/online_address'
import { parseLoveTalk } from '@/domain/services/online/love_talk'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { TextLength } from '@/presentation/widgets/fields/text_length'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import styles from './love_talk_page.module.css'

const mostCharacters = 200
const situations = ['对方说今天很累', '想自然地表达想念', '怎样温柔地说晚安', '第一次约会后怎么聊']

interface LoveTalkEntry {
  readonly number: number
  readonly question: string
  readonly answer: string
}

export function LoveTalkPage({ tool }: ToolPageProps) {
  const input = useTypedText(tool.id)
  const task = useToolTask<readonly LoveTalkEntry[]>()
  const copy = useCopy(task, '')
  const { busy, result: entries = [] } = task

  const ask = (situation: string) => {
    const question = trim(situation)
    if (!question || question.length > mostCharacters) {
      return task.say(`请输入 1 到 ${mostCharacters} 个字符的聊天情境`, 'plain')
    }
    input.value = question
    task.say('正在生成话术参考', 'plain')
    const work = async (signal: AbortSignal) => {
      const address = gatewayAddress('tools/love-talk', { q: question })
      const answer = parseLoveTalk(await RemoteTextClient.get(address, { signal }))
      return [{ number: entries.length, question, answer }, ...entries]
    }
    return task.run(work, { done: '已生成话术参考', failed: '生成失败：' })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '生成中' : '生成话术参考'}
      primaryIcon={AutoAwesomeRounded}
      onPrimary={() => ask(input.value)}
      secondaryLabel="清空"
    >
      <ToolSectionPanel
        title="聊天情境"
        icon={ChatBubbleOutlineRounded}
        subtitle="输入会发送至第三方内容接口；请勿填写姓名、联系方式或私密对话"
        trailing={<TextLength input={input} limit={mostCharacters} />}
      >
        <ToolTextArea
          input={input}
          label="聊天情境"
          hint="例如：对方说今天工作很累，我该怎么回复？"
          minLines={2}
          maxLines={4}
        />
        <div className={styles.situations}>
          {situations.map((situation) => (
            <button key={situation} type="button" disabled={busy} onClick={() => ask(situation)}>
              {situation}
            </button>
          ))}
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel title="使用提醒" icon={InfoOutlined}>
        <p>结果是娱乐性质的表达参考，不代表真实情感判断。请尊重对方边界，不用于骚扰、操控或冒充他人。</p>
      </ToolSectionPanel>
      {entries.length > 0 && (
        <ToolSectionPanel title="本次记录" icon={HistoryRounded} subtitle="仅保存在当前页面会话中">
          <ToolSpacedResultList>
            {entries.map(({ number, question, answer }) => (
              <SoftPanel key={number} className={styles.entry} shadowed={false}>
                <h3>{question}</h3>
                <p>{answer}</p>
                <CopyButton label="复制话术" onCopy={() => copy(answer)} />
              </SoftPanel>
            ))}
          </ToolSpacedResultList>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
