import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import OpenInNewRounded from '@mui/icons-material/OpenInNewRounded'
import { type JsonObject, plainText } from '@/core/json'
import { shownAddress } from '@/data/remote/online_address'
import { fileBase, isStreamPlaylist, titleOf } from '@/domain/services/online/parsed_media'
import { platformOf } from '@/domain/services/online/share_platforms'
import { openExternalUrl } from '@/platform/external_url'
import { useCopy } from '@/presentation/models/use_copy'
import { Button } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './clean_video.module.css'
import { MediaTile } from './media_tile'
import { SaveStatus } from './save_status'
import type { MediaSaver } from './use_media_saver'

interface CleanVideoProps {
  post: JsonObject
  link: string
  saver: MediaSaver
  toolTitle: string
}

/** What a share link has brought, and all that can be saved of it. */
export function CleanVideo({ post, link, saver, toolTitle }: CleanVideoProps) {
  const copy = useCopy(saver, '已复制视频地址到剪贴板')
  const video = addressIn(post, 'video')
  const cover = addressIn(post, 'cover')
  const pictures = picturesIn(post)
  const title = titleOf(post)
  const platform = platformOf(video) ?? platformOf(link)
  const base = fileBase(title ?? toolTitle, 'short-video')
  const pictureFiles = pictures.map((address, at) => ({ address, isVideo: false, name: `${base}-${at + 1}` }))

  const saveVideo = () => {
    const refusal = '该来源只给了流式播放地址（m3u8），不能直接存成 MP4；可复制地址后用播放器打开'
    return isStreamPlaylist(video)
      ? saver.say(refusal, 'error')
      : saver.save({ address: video, isVideo: true, name: base })
  }

  const saveAll = () =>
    saver.saveAll(pictureFiles, { unit: ' 张图片', none: '图片保存失败，请检查网络，或点「打开原文件」另存' })

  return (
    <ToolSectionPanel
      title="解析完成"
      icon={CheckCircleRounded}
      trailing={platform && <span className={styles.source}>来源 · {platform.name}</span>}
    >
      {cover && (
        <div className={styles.cover}>
          <RemotePicture key={cover} address={shownAddress(cover)} label="封面" />
        </div>
      )}
      <p className={styles.title}>{title ?? '解析结果'}</p>
      <fieldset className={styles.actions} disabled={saver.busy}>
        {video && (
          <>
            <Button variant="contained" startIcon={<DownloadRounded />} onClick={saveVideo}>
              保存视频
            </Button>
            <Button variant="outlined" startIcon={<ContentCopyRounded />} onClick={() => copy(video)}>
              复制链接
            </Button>
            <Button startIcon={<OpenInNewRounded />} onClick={() => openExternalUrl(video)}>
              打开原文件
            </Button>
          </>
        )}
        {cover && (
          <Button
            variant="outlined"
            startIcon={<ImageRounded />}
            onClick={() => saver.save({ address: cover, isVideo: false, name: `${base}-cover` })}
          >
            保存封面
          </Button>
        )}
        {pictures.length > 0 && (
          <Button variant="contained" startIcon={<DownloadRounded />} onClick={saveAll}>
            保存全部 {pictures.length} 张
          </Button>
        )}
      </fieldset>
      <SaveStatus saver={saver} />
      {pictures.length > 0 && (
        <div className={styles.pictures}>
          {pictureFiles.map((file, at) => (
            <MediaTile
              key={file.name + file.address}
              media={{ ...file, preview: file.address, label: `图片 ${at + 1}`, isLive: false }}
              disabled={saver.busy}
              onSave={() => saver.save(file)}
            />
          ))}
        </div>
      )}
    </ToolSectionPanel>
  )
}

function addressIn(post: JsonObject, key: string): string {
  return plainText(post.get(key) ?? '').trim()
}

function picturesIn(post: JsonObject): string[] {
  const list = post.get('images') ?? post.get('imageAtlas') ?? post.get('medias')
  return Array.isArray(list)
    ? list.filter((entry) => typeof entry === 'string' && entry.startsWith('http')).map(String)
    : []
}
