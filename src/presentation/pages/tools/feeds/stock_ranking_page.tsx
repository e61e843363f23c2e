import RefreshRounded from '@mui/icons-material/RefreshRounded'
import TrendingUpRounded from '@mui/icons-material/TrendingUpRounded'
import { stockRanking } from '@/data/remote/market_api'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './stock_ranking_page.module.css'

export function StockRankingPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    ask: stockRanking,
    done: '榜单已更新，公开行情可能存在延迟',
    failed: '行情获取失败：',
  })
  const { stocks = [], source } = task.result ?? {}

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新榜单'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
    >
      <ToolSectionPanel
        title="A股涨幅排行"
        icon={TrendingUpRounded}
        subtitle={`数据来源：${source?.name ?? '东方财富'}公开行情；仅供参考，不构成投资建议`}
        data-result
      >
        {stocks.length > 0 ? (
          <ol className={styles.stocks}>
            {stocks.map(({ code, name, price, change }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a row is a place in the ranking
              <li key={index}>
                <span>{index + 1}</span>
                <span className={styles.name}>
                  {name}
                  <small>{code}</small>
                </span>
                <span>{price}</span>
                <strong>{change}</strong>
              </li>
            ))}
          </ol>
        ) : (
          <EmptyResult busy={task.busy} text="暂无行情数据" />
        )}
        <AnswerSource source={source} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
