import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import HistoryRounded from '@mui/icons-material/HistoryRounded'
import { AuthSessionController } from '@/application/auth_session_controller'
import { type JsonObject, writeJson } from '@/core/json'
import * as LivePhotoParseApi from '@/data/remote/live_photo_parse_api'
import { parseShortVideo } from '@/data/remote/short_video_api'
import {
  fileBase,
  isStreamPlaylist,
  mediaItems,
  type ParsedMedia,
  titleOf,
} from '@/domain/services/online/parsed_media'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { explain } from '@/presentation/widgets/dialogs/confirm_dialog'
import { ShareLinkField } from '@/presentation/widgets/fields/share_link_field'
import { Steps } from '@/presentation/widgets/panels/steps'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import { MediaTile } from './media_tile'
import tileStyles from './media_tile.module.css'
import { ParseButton, ParseError } from './parse_button'
import { SaveStatus } from './save_status'
import { useMediaSaver } from './use_media_saver'
import { useShareLink } from './use_share_link'
import styles from './vantor_parser_page.module.css'

const livePhotos = {
  parse: LivePhotoParseApi.parse,
  banner: {
    icon: 'motion_photos_auto_rounded',
    title: '让照片重新动起来',
  },
  purpose: '支持抖音、小红书等平台 Live 图分享链接',
  usage: '复制 Live 图链接 → 提取图片与动态素材 → 预览保存',
  hint: '粘贴需要解析的 Live 图链接',
  action: '解析 Live 图',
  step: '提取 Live 图',
  untitled: 'live-photo',
} as const

const shortVideos = {
  parse: parseShortVideo,
  banner: {
    icon: 'smart_display_rounded',
    title: '一条链接，提取原始素材',
  },
  purpose: '自动识别抖音、快手、小红书、B站、微博等来源',
  usage: '复制短视频链接 → 自动识别来源 → 获取视频或图集',
  hint: '粘贴短视频或图集分享文案',
  action: '提取素材',
  step: '识别素材',
  untitled: 'short-video',
} as const

/** Brings home what a shared post shows: pictures, live photos and clips. */
export function VantorParserPage({ tool }: ToolPageProps) {
  const mode = tool.id === 'live-photo-parser' ? livePhotos : shortVideos
  const share = useShareLink(mode.parse)
  const saver = useMediaSaver()
  const navigator = useNavigator()

  const parse = async () => {
    if (!(await AuthSessionController.ensureLoginForAction('登录后即可解析链接内容'))) return
    if (!saver.busy && share.link) saver.clear()
    await share.ask()
  }

  const usage = (
    <IconButton aria-label="说明" title="说明" onClick={() => explain(navigator, '说明', mode.usage)}>
      <HistoryRounded style={{ fontSize: 20 }} />
    </IconButton>
  )
  return (
    <ToolPageChrome tool={tool} headerAction={usage}>
      <ToolBanner {...mode.banner} color={tool.color}>
        {mode.purpose}
      </ToolBanner>
      <ShareLinkField label="分享链接" hint={mode.hint} value={share.text} onChange={share.setText} />
      <ParseButton share={share} label={mode.action} icon={AutoAwesomeRounded} onParse={parse} />
      <Steps steps={['复制链接', mode.step, '预览与保存']} />
      <ParseError share={share} />
      {share.post && (
        <section ref={share.place} className={styles.result}>
          <Post post={share.post} saver={saver} untitled={mode.untitled} toolTitle={tool.title} />
        </section>
      )}
      <p className={styles.note}>解析由远程服务完成。</p>
    </ToolPageChrome>
  )
}

interface PostProps {
  post: JsonObject
  saver: ReturnType<typeof useMediaSaver>
  untitled: string
  toolTitle: string
}

function Post({ post, saver, untitled, toolTitle }: PostProps) {
  const items = mediaItems(post)
  const title = titleOf(post)
  const base = fileBase(title ?? toolTitle, untitled)
  const fileOf = ({ address, isVideo }: ParsedMedia, at: number) => ({ address, isVideo, name: `${base}-${at + 1}` })

  const save = (media: ParsedMedia, at: number) => {
    const refusal = '该素材只给了流式播放地址（m3u8），不能直接存成文件；点开地址用播放器打开'
    return isStreamPlaylist(media.address) ? saver.say(refusal, 'error') : saver.save(fileOf(media, at))
  }

  const saveAll = () => {
    const isFirst = ({ address }: ParsedMedia, at: number) => items.findIndex((item) => item.address === address) === at
    const none = '全部保存失败，请检查网络，或点开单个素材用浏览器另存'
    return saver.saveAll(items.filter(isFirst).map(fileOf), { unit: '', none })
  }

  return (
    <>
      <h2>{title ?? '解析结果'}</h2>
      {items.length > 0 && (
        <>
          <Button variant="contained" startIcon={<DownloadRounded />} disabled={saver.busy} onClick={saveAll}>
            全部保存（{items.length}）
          </Button>
          <SaveStatus saver={saver} />
          <div className={tileStyles.grid}>
            {items.map((media, at) => (
              <MediaTile
                key={media.label + media.address}
                media={media}
                disabled={saver.busy}
                onSave={() => save(media, at)}
              />
            ))}
          </div>
        </>
      )}
      <details className={styles.raw}>
        <summary>查看原始数据</summary>
        <pre>{writeJson(post, 2)}</pre>
      </details>
    </>
  )
}
