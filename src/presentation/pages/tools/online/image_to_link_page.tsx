import CloudUploadRounded from '@mui/icons-material/CloudUploadRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useState } from 'react'
import { asUser } from '@/application/as_user'
import { AuthSessionController } from '@/application/auth_session_controller'
import { FormatError } from '@/core/errors'
import { readBytes } from '@/core/read_file'
import { toUrl } from '@/core/uri'
import { uploadPicture } from '@/data/remote/picture_link_api'
import type { PictureLink } from '@/domain/services/online/picture_link'
import { imageFiles } from '@/platform/files/import_filters'
import { isLocalName } from '@/platform/http/relay_fetch'
import { useCopy } from '@/presentation/models/use_copy'
import { useFileAddress } from '@/presentation/models/use_file_address'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { usePageSignal } from '@/presentation/models/use_page_signal'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { GatedToolPage } from '@/presentation/pages/tools/frame/gated_tool_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { CopyWordsButton } from '@/presentation/widgets/results/copy_button'
import styles from './image_to_link_page.module.css'

const mostBytes = 10 * 1024 * 1024

export function ImageToLinkPage({ tool }: ToolPageProps) {
  const task = useToolTask<PictureLink>()
  const rules = { filter: imageFiles, mayBeEmpty: true, open: fitting }
  const { opened: picture, opening, pick } = useOpenedFile(task, rules)
  const pageSignal = usePageSignal()
  const copy = useCopy(task, '')
  const { busy, notice, result: link } = task
  const waits = busy || opening

  const choose = async () => {
    // A link to the one before, also one that is still on its way, would pass as the new picture's.
    if (await pick()) task.clear()
  }

  const upload = async (file: File) => {
    const page = pageSignal()
    if (!(await AuthSessionController.ensureLoginForAction('登录后即可上传图片并生成链接')) || page.aborted) return
    task.clear()
    const work = async (signal: AbortSignal) => {
      const bytes = await readBytes(file)
      return asUser((token) => uploadPicture(bytes, token, signal))
    }
    await task.run(work, { failed: '上传失败：' })
  }

  return (
    <GatedToolPage tool={tool}>
      <div className={styles.picture}>
        {picture ? (
          <>
            <Preview key={picture.name + picture.lastModified} file={picture} />
            <IconButton aria-label="重新选择图片" title="重新选择图片" onClick={choose}>
              <RefreshRounded />
            </IconButton>
          </>
        ) : (
          <PickPicture
            busy={opening}
            onPick={choose}
            hint={'上传前可在这里确认预览\n支持 PNG/JPEG/GIF/WEBP/BMP，单张不超过 10MB'}
          />
        )}
      </div>
      {picture && <p className={styles.name}>{picture.name}</p>}
      <Button
        variant="contained"
        fullWidth
        disabled={!picture || waits}
        startIcon={waits ? <Spinner size={18} /> : <CloudUploadRounded />}
        onClick={() => picture && upload(picture)}
      >
        {busy ? '上传中…' : '上传并生成链接'}
      </Button>
      <p className={styles.note}>照片里如果记有拍摄地点，打开链接的人也能看到。</p>
      <div role="status" className={styles.outcome}>
        {notice?.kind === 'error' && <p className={styles.error}>{notice.text}</p>}
        {link && <LinkPanel link={link} onCopy={copy} />}
      </div>
      <p className={styles.note}>
        图片上传到 Tessel自己的服务器，链接默认保留 30 天后自动失效；请勿上传身份证、证件照等敏感图片。
      </p>
    </GatedToolPage>
  )
}

async function fitting(file: File, signal: AbortSignal): Promise<File> {
  if (file.size === 0) throw new FormatError('图片内容为空，请重新选择')
  const isHeic = (await file.slice(4, 8).text()) === 'ftyp'
  const picture = isHeic ? await asJpeg(file, signal) : file
  if (picture.size > mostBytes) throw new FormatError('图片不能超过 10MB，请压缩后重试')
  return picture
}

/** Few browsers show the HEIC photos of phones, and the link is for all of them. */
async function asJpeg(file: File, signal: AbortSignal): Promise<File> {
  const { pictureService } = await import('@/platform/workers/images/picture_worker')
  return pictureService.run('openCommon', [file], signal)
}

function Preview({ file }: { file: File }) {
  const address = useFileAddress(file)
  const [isBroken, setIsBroken] = useState(false)
  if (isBroken) return <p>这个文件无法预览</p>
  return <img src={address} alt="所选图片" onError={() => setIsBroken(true)} />
}

function LinkPanel({ link, onCopy }: { link: PictureLink; onCopy: (address: string) => Promise<boolean> }) {
  const { address, lastDay } = link
  const url = toUrl(address)
  return (
    <SoftPanel className={styles.link} color="var(--accent-soft)">
      <h2>图片链接</h2>
      <p className={styles.address}>{address}</p>
      {lastDay && <p>有效期至 {lastDay}，到期后链接自动失效</p>}
      {url && isLocalName(url) && <p>这个链接只能在本设备上打开。</p>}
      <CopyWordsButton label="复制链接" onCopy={() => onCopy(address)} />
    </SoftPanel>
  )
}
