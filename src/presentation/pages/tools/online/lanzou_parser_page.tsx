import CloudDownloadRounded from '@mui/icons-material/CloudDownloadRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import { ports } from '@/core/ports'
import { gatewayAddress } from '@/data/remote/online_address'
import { sampleShareLink, shareLinkIn } from '@/domain/services/online/cloud_drive'
import { useKeptState } from '@/presentation/models/tab_memory'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ShareLinkField } from '@/presentation/widgets/fields/share_link_field'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { Steps } from '@/presentation/widgets/panels/steps'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import { ExternalWebSurface } from '@/presentation/widgets/surfaces/external_web_surface'
import styles from './lanzou_parser_page.module.css'

export function LanzouParserPage({ tool }: ToolPageProps) {
  const [text, setText] = useKeptState('text', '')
  const [target, setTarget] = useState<string>()

  const parse = () => {
    const link = shareLinkIn(text)
    if (link) setTarget(link)
    else ports.showNotice('请输入有效的蓝奏云 HTTPS 分享链接', { kind: 'error', milliseconds: 4000 })
  }

  return (
    <ToolPageChrome tool={tool}>
      <ToolBanner icon={CloudDownloadRounded} title="蓝奏云下载地址解析" color={tool.color}>
        输入分享链接，由来源解析器提取文件直链
      </ToolBanner>
      <ShareLinkField label="分享链接" hint={sampleShareLink} value={text} onChange={setText} />
      <Button variant="contained" fullWidth startIcon={<SearchRounded />} onClick={parse}>
        开始解析
      </Button>
      <Steps steps={['粘贴分享链接', '来源脚本解析', '复制下载直链']} />
      {target && (
        <div className={styles.page}>
          <ExternalWebSurface
            key={target}
            url={gatewayAddress('vantor/lanzou-bridge', { target })}
            title="蓝奏云解析"
          />
        </div>
      )}
      <NotePanel text="解析脚本在受限的本地代理中运行；仅允许蓝奏云来源域名。" />
    </ToolPageChrome>
  )
}
