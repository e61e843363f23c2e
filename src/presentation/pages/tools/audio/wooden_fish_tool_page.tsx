import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import SelfImprovementRounded from '@mui/icons-material/SelfImprovementRounded'
import { useEffect, useRef, useState } from 'react'
import { AccountValue } from '@/application/account_value'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { useNotifier } from '@/core/change_notifier'
import { randomNumbers } from '@/core/random'
import * as Merit from '@/domain/services/audio/merit'
import * as AppHaptics from '@/platform/app_haptics'
import { StruckSound } from '@/platform/sounds/struck_sound'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import knock from './sounds/wooden_fish.wav'
import { WoodenFish } from './wooden_fish'
import styles from './wooden_fish_tool_page.module.css'

export const merit = new AccountValue<number>('vantor_wooden_fish', { empty: 0, ...Merit })

const random = randomNumbers()
const blessings = ['功德 +1', '善念增长', '功德无量']

export function WoodenFishToolPage({ tool }: ToolPageProps) {
  const { value: total } = useNotifier(merit)
  const task = useToolTask<void>()
  const navigator = useNavigator()
  const [taps, setTaps] = useState(0)
  const [message, setMessage] = useState('轻触木鱼 · 静心积福')
  const sound = useRef<StruckSound>(undefined)

  useEffect(() => {
    const opened = new StruckSound(knock)
    sound.current = opened
    return () => opened.close()
  }, [])

  const save = (change: (total: number) => number) =>
    merit.update(change).catch((error) => task.fail(error, '保存失败：'))

  const strike = () => {
    setTaps(taps + 1)
    setMessage(blessings[random(blessings.length)] ?? '')
    save((before) => before + 1)
    sound.current?.strike()
    AppHaptics.tap()
  }

  // Its button stands beside the one that is struck again and again.
  const reset = async () => {
    const question = { title: '重置功德', text: `确定将累计的 ${total} 次功德清零吗？`, yes: '重置', severe: true }
    if (total > 0 && !(await confirm(navigator, question))) return
    setMessage('功德已重置')
    save(() => 0)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="敲一下木鱼"
      primaryIcon={SelfImprovementRounded}
      onPrimary={strike}
      secondaryLabel="重置功德"
      onSecondary={reset}
    >
      <section className={styles.temple}>
        <p>今日功德</p>
        <output className={styles.total}>{total}</output>
        <output key={taps} className={styles.message} data-rises={taps > 0}>
          {message}
        </output>
        <WoodenFish strikes={taps} onStrike={strike} onTap={() => sound.current?.prepare()} />
        <p>点击木鱼即可敲击 · 已开启声音与轻触反馈</p>
      </section>
      <ToolSectionPanel title="修行记录" icon={AutoAwesomeRounded} subtitle="功德会保存在当前设备">
        <FactList
          facts={[
            ['累计敲击', `${total} 次`],
            ['当前状态', total === 0 ? '静待善念' : '功德增长'],
          ]}
        />
      </ToolSectionPanel>
      <ToolResultPanel title="功德记录" value={`累计功德：${total}`} onCopy={copyWithLoginGate} />
    </ToolPageChrome>
  )
}
