import { ensureFreshTap } from '../fresh_tap'
import { HostError } from './host_error'

/** The browser reads the address after the click; large files take it a while. */
const addressMilliseconds = 60_000

export function saveFile({ file }: { file: File }): { location: string } {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), addressMilliseconds)
  return { location: '浏览器下载目录' }
}

export async function shareFile({ file }: { file: File }): Promise<void> {
  const data = { files: [file] }
  if (!navigator.canShare?.(data)) throw new HostError('share_unavailable')
  if (!(await ensureFreshTap())) throw new HostError('share_cancelled')
  try {
    await navigator.share(data)
  } catch (error) {
    // Kinds of files that the browser doesn't share are refused only here, as "not allowed".
    throw new HostError(isNamed(error, 'AbortError') ? 'share_cancelled' : 'share_unavailable')
  }
}

function isNamed(error: unknown, name: string): boolean {
  return error instanceof DOMException && error.name === name
}
