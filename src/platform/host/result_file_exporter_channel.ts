import { ensureFreshTap } from '../fresh_tap'
import { platformName } from '../platform_name'
import { HostError } from './host_error'

/** The browser reads the address after the click; large files take it a while. */
const addressMilliseconds = 60_000

interface SavedFile {
  readonly location: string
  /** Whether the browser hands files of this kind to other apps. */
  readonly isShareable: boolean
  readonly hint?: string
}

interface ResultFile {
  readonly file: File
  /** What other apps get in its place. */
  readonly shared?: readonly File[] | undefined
}

export function saveFile({ file, shared = [file] }: ResultFile): SavedFile {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), addressMilliseconds)
  const isShareable = canShare(shared)
  return { location: '浏览器下载目录', isShareable, hint: isShareable ? albumHint(shared) : undefined }
}

function canShare(files: readonly File[]): boolean {
  return navigator.canShare?.({ files: [...files] }) ?? false
}

/** iPhones lay pictures and clips into "Files", from where people don't find the way to their album. */
function albumHint(files: readonly File[]): string | undefined {
  const type = files[0]?.type ?? ''
  const kind = /^image\/(?!svg)/.test(type) ? '图像' : type.startsWith('video/') ? '视频' : undefined
  const count = files.length > 1 ? ` ${files.length} 张` : ''
  if (kind && platformName(navigator) === 'ios') return `要存进相册，请点“分享文件”，再选“存储${count}${kind}”`
  return count && `不想解压的话，点“分享文件”可直接发出这${count}图片`
}

export async function shareFile({ file, shared = [file] }: ResultFile): Promise<void> {
  if (!canShare(shared)) throw new HostError('share_unavailable')
  if (!(await ensureFreshTap())) throw new HostError('share_cancelled')
  try {
    await navigator.share({ files: [...shared] })
  } catch (error) {
    // Kinds of files that the browser doesn't share are refused only here, as "not allowed".
    throw new HostError(isNamed(error, 'AbortError') ? 'share_cancelled' : 'share_unavailable')
  }
}

function isNamed(error: unknown, name: string): boolean {
  return error instanceof DOMException && error.name === name
}
