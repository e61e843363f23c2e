import InfoOutlined from '@mui/icons-material/InfoOutlined'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import ShowChartRounded from '@mui/icons-material/ShowChartRounded'
import type { AnswerSource as Source } from '@/core/answer_source'
import { goldPrices } from '@/data/remote/market_api'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import { GoldChart } from './gold_chart'
import styles from './plot.module.css'

const spans = { 30: '30日', 60: '60日', 120: '120日' }

export function GoldHistoryPage({ tool }: ToolPageProps) {
  const [days, setDays] = useKeptState('days', '30')
  const task = useOnlineAnswer({
    subject: days,
    ask: (signal) => goldPrices(days, signal),
    done: ({ prices }) => `已更新 ${prices.length} 个交易日 · 最新 ${prices.at(-1)?.toFixed(2)} 元/克`,
    failed: '加载失败：',
  })
  const { result } = task

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新行情'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
    >
      <ToolSectionPanel
        title="Au99.99 收盘走势"
        icon={ShowChartRounded}
        subtitle={`${exchange}现货 · 单位：元/克${result ? ` · 截至 ${result.lastDay}${aggregatorOf(result.source)}` : ''}`}
        trailing={<ToolSelect label="交易日" hideLabel options={spans} value={days} onChange={setDays} />}
        data-result
      >
        {result ? (
          <>
            <GoldChart prices={result.prices} />
            <ShortFigures figures={figuresOf(result.prices)} />
          </>
        ) : (
          <div className={styles.empty}>
            <EmptyResult busy={task.busy} text="暂无行情数据" />
          </div>
        )}
        <AnswerSource source={result?.source} />
      </ToolSectionPanel>
      <ToolSectionPanel title="数据说明" icon={InfoOutlined} subtitle="仅展示公开延时行情，不构成任何投资建议">
        <p>收盘价按交易日排列；节假日和休市日不会产生新数据。</p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

const exchange = '上海黄金交易所'

/** Who stands between the exchange and us, if anybody does. */
function aggregatorOf(source: Source | undefined): string {
  const name = source?.name ?? '东方财富'
  return name === exchange ? '' : ` · 数据由${name}行情聚合`
}

function figuresOf(prices: readonly number[]) {
  const change = ((prices.at(-1) ?? 0) - (prices[0] ?? 0)).toFixed(2)
  return {
    区间最低: Math.min(...prices).toFixed(2),
    区间最高: Math.max(...prices).toFixed(2),
    区间变化: Number(change) > 0 ? `+${change}` : change.replace('-0.00', '0.00'),
  }
}
