import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import DashboardRounded from '@mui/icons-material/DashboardRounded'
import VerifiedRounded from '@mui/icons-material/VerifiedRounded'
import { useState } from 'react'
import { ports } from '@/core/ports'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './document_center_page.module.css'
import { type DocumentEntry, documentEntries } from './document_entries'

const categories = ['全部', '格式转换', '编辑处理', '安全加密', '压缩优化', '水印签名', '其他转PDF']
const options = Object.fromEntries(categories.map((category) => [category, category]))

/** All that can be done with documents, each on its own page. */
export function DocumentCenterPage({ tool }: ToolPageProps) {
  const [category, setCategory] = useState('全部')
  const entries = documentEntries.filter((entry) => category === '全部' || entry.category === category)
  return (
    <ToolPageChrome
      tool={tool}
      primaryLabel="查看已可用工具"
      primaryIcon={VerifiedRounded}
      onPrimary={() => setCategory('格式转换')}
      busy={false}
    >
      <ToolSectionPanel
        title="文档转换中心"
        icon={DashboardRounded}
        subtitle="16 项文档能力统一归口；仅开放已实现的转换"
      >
        <SegmentedChoice label="分类" options={options} value={category} onChange={setCategory} chips />
      </ToolSectionPanel>
      <ul className={styles.entries}>
        {entries.map((entry) => (
          <li key={entry.title}>
            <SoftPanel padding={0}>
              <Entry entry={entry} />
            </SoftPanel>
          </li>
        ))}
      </ul>
    </ToolPageChrome>
  )
}

function Entry({ entry: { title, subtitle, color, icon, tool } }: { entry: DocumentEntry }) {
  const state = tool ? `${tool.online ? '联网处理' : '本地可用'} · 点击进入` : '尚未接入，暂不可用'
  return (
    <button
      type="button"
      className={styles.entry}
      disabled={!tool}
      onClick={() => tool && ports.openRoute(`/tool/${tool.id}`)}
    >
      <SoftIconBox icon={icon} size={48} color={`color-mix(in srgb, ${color} 70%, var(--ink))`} />
      <span className={styles.texts}>
        <strong>{title}</strong>
        <span>{subtitle}</span>
        <span>{state}</span>
      </span>
      {tool ? <Icon icon={ChevronRightRounded} size={20} /> : <span className={styles.later}>待接入</span>}
    </button>
  )
}
