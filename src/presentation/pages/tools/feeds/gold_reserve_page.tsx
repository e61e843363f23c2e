import AccountBalanceRounded from '@mui/icons-material/AccountBalanceRounded'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Badge } from '@/presentation/widgets/basics/badge'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ShareBar } from '@/presentation/widgets/results/share_bar'
import styles from './gold_reserve_page.module.css'

/** In tonnes, the largest first. */
const reserves = {
  美国: 8133.5,
  德国: 3350.3,
  意大利: 2451.8,
  法国: 2437.0,
  俄罗斯: 2332.7,
  中国: 2313.0,
  瑞士: 1039.9,
  印度: 879.6,
  日本: 846.0,
  土耳其: 624.1,
}

export function GoldReservePage({ tool }: ToolPageProps) {
  return (
    <ToolPageChrome
      tool={tool}
      statusText="各国报告时间不同，榜单不代表实时交易数据"
      primaryLabel="查看排行"
      primaryIcon={AccountBalanceRounded}
      onPrimary={() => {}}
    >
      <ToolSectionPanel
        title="官方黄金储备排行"
        icon={AccountBalanceRounded}
        subtitle="单位：吨；来源：世界黄金协会公开数据，部分截至2026年一季度"
        data-result
      >
        <ol className={styles.reserves}>
          {Object.entries(reserves).map(([country, tonnes], index) => (
            <li key={country}>
              <Badge size={28}>{index + 1}</Badge>
              <span>{country}</span>
              <ShareBar share={tonnes / reserves.美国} height={10} />
              <span className={styles.tonnes}>{tonnes.toFixed(1)} 吨</span>
            </li>
          ))}
        </ol>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
