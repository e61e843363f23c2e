import InfoOutlined from '@mui/icons-material/InfoOutlined'
import VideoLibraryRounded from '@mui/icons-material/VideoLibraryRounded'
import { useRef, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { parseShortVideo } from '@/data/remote/short_video_api'
import { platformOf, type SharePlatform, sharePlatforms } from '@/domain/services/online/share_platforms'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Badge } from '@/presentation/widgets/basics/badge'
import { IconButton } from '@/presentation/widgets/basics/button'
import { explain } from '@/presentation/widgets/dialogs/confirm_dialog'
import { ShareLinkField } from '@/presentation/widgets/fields/share_link_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CleanVideo } from './clean_video'
import { ParseButton, ParseError } from './parse_button'
import styles from './short_video_watermark_page.module.css'
import { useMediaSaver } from './use_media_saver'
import { useShareLink } from './use_share_link'

const usage = `1. 在抖音、快手、小红书、西瓜视频、今日头条、哔哩哔哩等 App 内「分享 → 复制链接」；
2. 回到本页粘贴链接，点击「开始解析」；
3. 解析完成后保存视频、封面或图集。

解析结果来自第三方平台，仅供个人学习与素材备份，请尊重原作者版权。`

const steps = [
  ['复制分享链接', '在抖音、快手、小红书等 App 内点击「分享 → 复制链接」'],
  ['粘贴并开始解析', '把链接粘贴到上方输入框，点击「开始解析」'],
  ['保存无水印素材', '解析完成后可保存视频、封面或整组图集'],
] as const

/** Brings home the video of a share link as its author made it. */
export function ShortVideoWatermarkPage({ tool }: ToolPageProps) {
  const share = useShareLink(parseShortVideo)
  const saver = useMediaSaver()
  const navigator = useNavigator()
  const field = useRef<HTMLTextAreaElement>(null)
  const [chosen, setChosen] = useState<SharePlatform>()
  const recognised = platformOf(share.text)
  const { example } = chosen ?? sharePlatforms[0]

  const change = (text: string) => {
    share.setText(text)
    setChosen((before) => platformOf(text) ?? before)
  }

  const choose = (platform: SharePlatform) => {
    setChosen(platform)
    field.current?.focus()
  }

  const parse = async () => {
    if (share.busy) return
    if (!share.link) field.current?.focus()
    else if (!(await AuthSessionController.ensureLoginForAction('登录后即可解析链接内容'))) return
    else if (!saver.busy) saver.clear()
    await share.ask()
  }

  const help = (
    <IconButton aria-label="使用说明" title="使用说明" onClick={() => explain(navigator, '使用说明', usage)}>
      <InfoOutlined style={{ fontSize: 20 }} />
    </IconButton>
  )
  return (
    <ToolPageChrome tool={tool} headerAction={help}>
      <section className={styles.platforms}>
        <h2>支持平台</h2>
        {sharePlatforms.map((platform) => (
          <button
            key={platform.name}
            type="button"
            className={styles.platform}
            aria-pressed={platform === recognised}
            onClick={() => choose(platform)}
          >
            {platform.name}
          </button>
        ))}
      </section>
      <ShareLinkField
        ref={field}
        label="分享链接"
        hint={`请粘贴分享的视频链接，例如：${example}`}
        value={share.text}
        onChange={change}
        onGo={parse}
      />
      <ParseButton share={share} label="开始解析" icon={VideoLibraryRounded} onParse={parse} />
      <ParseError share={share} />
      {share.post && (
        <section ref={share.place} className={styles.result}>
          <CleanVideo post={share.post} link={share.asked} saver={saver} toolTitle={tool.title} />
        </section>
      )}
      <ToolSectionPanel title="使用说明" icon={InfoOutlined}>
        <ol className={styles.steps}>
          {steps.map(([title, text], index) => (
            <li key={title}>
              <Badge size={28}>{index + 1}</Badge>
              <div>
                <strong>{title}</strong>
                <p>{text}</p>
              </div>
            </li>
          ))}
        </ol>
        <p className={styles.note}>解析内容来源第三方平台，仅供个人学习与素材备份，请尊重原作者版权并遵守平台规则。</p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
