import { hostChannel } from '../host/host_channel'
import { picturesIn } from './pictures_in_archive'

/** A result that was saved for the user. */
export interface ResultFileExport {
  readonly fileName: string
  /** Where the user finds it. */
  readonly location: string
  readonly mimeType: string
  readonly isShareable?: boolean
  /** What the user may want to do with it next. */
  readonly hint?: string
  /** Kept so that it can be shared. */
  readonly file: File
}

/** Saves a result under a name. A text is written as UTF-8; spreadsheets read a CSV so only with its mark. */
export async function saveBytes(
  bytes: Uint8Array | Blob | string,
  fileName: string,
  mimeType: string,
): Promise<ResultFileExport> {
  const mark = typeof bytes === 'string' && mimeType.startsWith('text/csv') ? ['\ufeff'] : []
  const file = new File([...mark, bytes as BlobPart], safeFileName(fileName), { type: mimeType })
  const shared = await picturesIn(file, false)
  const saved = await hostChannel('tesselpack/result_file_exporter').invoke('saveFile', { file, shared })
  return { ...saved, fileName: file.name, mimeType, file }
}

/** Hands a saved file to the system's share sheet. */
export async function share({ file }: ResultFileExport): Promise<void> {
  const shared = await picturesIn(file, true)
  await hostChannel('tesselpack/result_file_exporter').invoke('shareFile', { file, shared })
}

export function safeFileName(fileName: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what must go
  return fileName.replace(/[<>:"/\\|?*\u0000-\u001f]/g, '_').trim() || 'tessel-result.bin'
}
