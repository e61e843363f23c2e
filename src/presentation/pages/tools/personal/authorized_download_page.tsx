import DownloadRounded from '@mui/icons-material/DownloadRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import VerifiedUserRounded from '@mui/icons-material/VerifiedUserRounded'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { parseUri, uriText, withoutWordsBehind } from '@/core/uri'
import { openExternalUrl } from '@/platform/external_url'
import { lines } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'

const fields = {
  link: {
    ...lines('文件链接', { hint: 'https://example.com/video.mp4', inputMode: 'url' }),
    read(shown: string) {
      // People copy the words around a link too.
      const [line = ''] = trim(shown).split(/[\r\n]/)
      const [, behindWords] = /^(?!\s*https:).*?(https:[^\s，。；！？）》”]+)/is.exec(shown) ?? []
      const link = parseUri(behindWords ?? withoutWordsBehind(line))
      if (link?.scheme !== 'https' || !link.authority?.host) throw new FormatError('请输入完整的 HTTPS 公开文件直链')
      return uriText(link)
    },
  },
}

/** Hands the link of a file to the browser, which downloads or shows it. */
export function AuthorizedDownloadPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useToolTask<boolean>()

  const open = () =>
    task.run(() => openExternalUrl(form.read().link), {
      done: (opened) => (opened ? '已交给浏览器打开；仅下载你有权保存的公开文件' : nothing('链接没有打开，请重试')),
    })
  const clear = () => {
    form.reset()
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="打开下载"
      primaryIcon={DownloadRounded}
      onPrimary={open}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel
        title="公开文件直链"
        icon={LinkRounded}
        subtitle="支持 HTTPS 图片、音频、视频和文档直链，不解析受保护的平台页面"
      >
        <ToolFields form={form} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="使用边界"
        icon={VerifiedUserRounded}
        subtitle="不会绕过登录、付费、DRM、防盗链或平台下载限制"
      >
        <p>请确认内容由你创作、已获授权，或来源明确允许下载。</p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
