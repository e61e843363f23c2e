import CasinoRounded from '@mui/icons-material/CasinoRounded'
import DonutLargeRounded from '@mui/icons-material/DonutLargeRounded'
import HistoryRounded from '@mui/icons-material/HistoryRounded'
import { useState } from 'react'
import { useNotifier } from '@/core/change_notifier'
import { dateTimeText } from '@/core/dates'
import { randomNumbers } from '@/core/random'
import * as CoinFlips from '@/domain/services/personal/coin_flips'
import * as AppHaptics from '@/platform/app_haptics'
import { StoredValue } from '@/platform/storage/stored_value'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { Coin } from './coin'
import styles from './coin_flip.module.css'
import { CoinHistoryRow, sideOf } from './coin_history_row'

export const coinFlips = new StoredValue<CoinFlips.CoinFlips>('coin_flip_history_v2', {
  empty: [],
  decode: CoinFlips.decode,
})

const random = randomNumbers()
const listed = 10

export function EnhancedCoinFlipPage({ tool }: ToolPageProps) {
  const { value: flips } = useNotifier(coinFlips)
  const task = useToolTask<void>()
  const navigator = useNavigator()
  const [last, setLast] = useState<boolean>()
  /** Where the coin in the air is going to land. */
  const [thrown, setThrown] = useState<boolean>()
  const isFlipping = thrown !== undefined
  const counts = CoinFlips.count(flips)

  const save = (change: Parameters<typeof coinFlips.update>[0]) =>
    coinFlips.update(change).catch((error) => task.fail(error, '保存失败：'))

  const land = (front: boolean) => {
    setLast(front)
    setThrown(undefined)
    AppHaptics.success()
    const flip = { front, time: dateTimeText(new Date()) }
    save((all) => CoinFlips.put(all, flip))
  }

  const clear = async () => {
    const question = { title: '清空记录', text: '确定清除所有抛硬币的记录吗？', yes: '清空', severe: true }
    if (!(await confirm(navigator, question))) return
    setLast(undefined)
    save(() => [])
  }

  const caption = isFlipping ? '好运正在空中旋转…' : last === undefined ? '点击按钮，交给运气决定' : sideOf(last)
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={isFlipping ? '硬币翻转中' : '抛一次'}
      primaryIcon={CasinoRounded}
      primaryEnabled={!isFlipping}
      onPrimary={() => setThrown(random(2) === 0)}
      secondaryLabel="清空记录"
      onSecondary={flips.length > 0 ? clear : undefined}
    >
      <SoftPanel className={styles.card} data-result>
        <Coin front={last ?? true} thrown={thrown} onLand={land} />
        <output className={styles.caption}>
          <span key={caption}>{caption}</span>
        </output>
        <p>每次结果均为独立随机事件</p>
      </SoftPanel>
      <ToolSectionPanel
        title="结果统计"
        icon={DonutLargeRounded}
        subtitle={flips.length > 0 ? `累计 ${flips.length} 次，本地自动保存` : '抛出硬币后自动生成统计'}
      >
        <dl className={styles.counts}>
          <CoinStat label="正面" value={counts.front} color="#e5a11a" />
          <CoinStat label="反面" value={counts.back} color="#8a6bf2" />
          <CoinStat label="正面率" value={`${counts.frontShare}%`} color="var(--accent)" />
        </dl>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="最近记录"
        icon={HistoryRounded}
        trailing={
          flips.length > 0 && (
            <span className={styles.kept}>
              {flips.length}/{CoinFlips.mostFlips}
            </span>
          )
        }
      >
        {flips.length > 0 ? (
          <ul className={styles.history}>
            {flips.slice(0, listed).map((flip, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: flips have no names, and rows no state
              <CoinHistoryRow key={place} flip={flip} />
            ))}
          </ul>
        ) : (
          <EmptyResult text="暂无记录，试着抛一次吧" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function CoinStat({ label, value, color }: { label: string; value: string | number; color: string }) {
  return (
    <div
      style={{
        color: `color-mix(in srgb, ${color} 75%, var(--ink))`,
        background: `color-mix(in srgb, ${color} 10%, transparent)`,
      }}
    >
      <dd>{value}</dd>
      <dt>{label}</dt>
    </div>
  )
}
