import { FormatError } from '@/core/errors'
import { rarerFormats } from '@/domain/services/media/media_model'

/** Which files a tool takes. */
export interface ResultFileImportFilter {
  /** Names the kind of file in messages. */
  readonly label: string
  /** In lower case, without the dot; none means every file. */
  readonly extensions: readonly string[]
  /** Taken as well, but not told. */
  readonly rarer?: readonly string[]
  readonly mimeTypes: readonly string[]
  /** Taken as well, but not asked for: iPhones hand over a JPEG then in place of their own kind. */
  readonly unasked?: readonly string[]
  /** Of any size: the work never holds such a file whole. */
  readonly anySize?: true
}

const filter = (label: string, extensions: string, mimeTypes: string): ResultFileImportFilter => ({
  label,
  extensions: extensions.split(' '),
  mimeTypes: mimeTypes.split(' '),
})

const word = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'
const sheet = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

export const allFiles: ResultFileImportFilter = { label: '所有文件', extensions: [], mimeTypes: [], anySize: true }
export const imageFiles: ResultFileImportFilter = {
  ...filter('图片文件', 'png jpg jpeg webp bmp gif', 'image/*'),
  unasked: ['heic', 'heif', 'avif'],
}
export const gifFiles = filter('GIF 图片', 'gif', 'image/gif')
export const videoFiles: ResultFileImportFilter = {
  ...filter('视频文件', 'mp4 mov m4v webm mkv 3gp avi wmv flv mpg mpeg ts', 'video/*'),
  rarer: rarerFormats.video,
  anySize: true,
}
export const audioFiles: ResultFileImportFilter = {
  ...filter('音频文件', 'wav mp3 m4a aac flac ogg oga opus wma amr ape aiff aif m4r 3gp', 'audio/*'),
  rarer: rarerFormats.audio,
  anySize: true,
}
export const pdfFiles = filter('PDF 文档', 'pdf', 'application/pdf')
export const wordFiles = filter('Word 文档', 'docx', word)
export const sheetFiles = filter('表格文件', 'xlsx xls csv', `${sheet} application/vnd.ms-excel text/csv`)
export const textFiles = filter('文本文件', 'txt csv tsv json jsonl md log', 'text/* application/json')
export const csvFiles = filter('CSV 或 TSV 文件', 'csv tsv txt', 'text/csv text/tab-separated-values text/plain')
export const certificateFiles = filter('证书文件', 'pem crt cer', 'application/x-x509-ca-cert application/x-pem-file')
export const jsonLinesFiles = filter(
  'JSONL 或 JSON 文件',
  'jsonl ndjson json txt',
  'application/json application/x-ndjson text/plain',
)
export const zipFiles: ResultFileImportFilter = { ...filter('ZIP 文件', 'zip', 'application/zip'), anySize: true }

/** Whether a file of this name is one that the tool takes. */
export function accepts({ extensions, rarer = [], unasked = [] }: ResultFileImportFilter, fileName: string): boolean {
  return extensions.length === 0 || [...extensions, ...rarer, ...unasked].includes(extensionOf(fileName))
}

/** Phones hand over some files without an extension; their content decides. */
export function mayAccept(filter: ResultFileImportFilter, fileName: string): boolean {
  return extensionOf(fileName) === '' || accepts(filter, fileName)
}

export function unsupportedMessage({ label, extensions }: ResultFileImportFilter, fileName: string): string {
  const formats = extensions.map((extension) => extension.toUpperCase()).join('、')
  return `${fileName} 不是支持的${label}；请选择 ${formats} 格式`
}

/** Takes a file by its name alone, without a look into it. */
export function byName(filter: ResultFileImportFilter): (file: File) => File {
  return (file) => {
    if (!mayAccept(filter, file.name)) throw new FormatError(unsupportedMessage(filter, file.name))
    return file
  }
}

/** In lower case, empty when the name has none. A picked address may carry a query. */
export function extensionOf(fileName: string): string {
  const name = fileName.toLowerCase().split('?', 1)[0] ?? ''
  return name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : ''
}

/** The `accept` attribute of a file field. */
export function acceptAttribute({ extensions, rarer = [], mimeTypes }: ResultFileImportFilter): string {
  // Phones know no type for names such as notes.jsonl and grey them out, unless unknown types are offered too.
  const isText = mimeTypes.some((type) => type.startsWith('text/'))
  const names = [...extensions, ...rarer].map((extension) => `.${extension}`)
  return [...mimeTypes, ...names, ...(isText ? [unknownType] : [])].join()
}

const unknownType = 'application/octet-stream'
