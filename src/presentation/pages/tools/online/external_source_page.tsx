import ExpandLessRounded from '@mui/icons-material/ExpandLessRounded'
import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ExternalWebSurface } from '@/presentation/widgets/surfaces/external_web_surface'
import styles from './external_source_page.module.css'

interface Source {
  readonly title: string
  readonly path: string
  readonly camera?: boolean
}

const sources: Readonly<Record<string, Source>> = {
  'emoji-sticker-maker': { title: 'Emoji6 · Emoji表情制作', path: '/emojiall/' },
  'colorful-avatar': { title: 'Emoji6 · DiceBear多彩头像', path: '/web/dicebear/index.html' },
  'emoji-template': { title: 'Emoji6 · 表情模板', path: '/web/bqbTemplate/index.html' },
  'live-avatar': { title: 'Emoji6 · 实时头像', path: '/web/live_avatar/index.html', camera: true },
}

/** A web tool of someone else's, shown inside the app with the name of who offers it. */
export function ExternalSourcePage({ tool }: ToolPageProps) {
  const source = sources[tool.id]
  if (!source) throw new Error(`no outside page for the tool ${tool.id}`)
  const { title, path, camera } = source
  const [loads, setLoads] = useState(0)
  const [expanded, setExpanded] = useState(false)

  return (
    <ToolPageChrome
      tool={tool}
      primaryLabel="刷新来源页面"
      primaryIcon={RefreshRounded}
      onPrimary={() => setLoads((count) => count + 1)}
    >
      <SoftPanel className={styles.card} padding={0} radius={16}>
        <button type="button" className={styles.credit} aria-expanded={expanded} onClick={() => setExpanded(!expanded)}>
          <Icon icon={PublicRounded} size={18} />
          <span>{expanded ? `页面内容由 ${title} 提供，内容与授权归原站所有。` : `内容由 ${title} 提供`}</span>
          <Icon icon={expanded ? ExpandLessRounded : ExpandMoreRounded} size={20} />
        </button>
        <div className={styles.page}>
          <ExternalWebSurface key={loads} url={ServiceOrigins.emojiTools + path} title={title} camera={camera} />
        </div>
      </SoftPanel>
    </ToolPageChrome>
  )
}
