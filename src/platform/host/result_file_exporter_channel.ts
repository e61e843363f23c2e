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

export function saveFile({ file }: { file: File }): SavedFile {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), addressMilliseconds)
  const isShareable = canShare(file)
  return { location: '浏览器下载目录', isShareable, hint: isShareable ? albumHint(file) : undefined }
}

function canShare(file: File): boolean {
  return navigator.canShare?.({ files: [file] }) ?? false
}

/** iPhones lay pictures and clips into "Files", from where people don't find the way to their album. */
function albumHint({ type }: File): string | undefined {
  const kind = /^image\/(?!svg)/.test(type) ? '图像' : type.startsWith('video/') ? '视频' : undefined
  return kind && platformName(navigator) === 'ios' ? `要存进相册，请点“分享文件”，再选“存储${kind}”` : undefined
}

export async function shareFile({ file }: { file: File }): Promise<void> {
  if (!canShare(file)) throw new HostError('share_unavailable')
  if (!(await ensureFreshTap())) throw new HostError('share_cancelled')
  try {
    await navigator.share({ files: [file] })
  } catch (error) {
    // Kinds of files that the browser doesn't share are refused only here, as "not allowed".
    throw new HostError(isNamed(error, 'AbortError') ? 'share_cancelled' : 'share_unavailable')
  }
}

function isNamed(error: unknown, name: string): boolean {
  return error instanceof DOMException && error.name === name
}
