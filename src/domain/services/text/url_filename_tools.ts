import { trim } from '@/core/text'
import { percentDecode, queryParameters } from '@/core/uri'
import { linkLines, parseLink } from './link_lines'

export interface UrlFilenameResult {
  /** The line as it was typed. */
  readonly url: string
  readonly fileName?: string
  /** Why there is no file name. */
  readonly error?: string
}

/** Parameters that may name the file, the likeliest first; many sites write "fileName" or "file_name". */
const nameParameters = ['filename', 'file', 'name', 'download']

/** As in "/docs%2F2024%2Fa.pdf", where files are kept in a cloud, and in "?file=docs/a.pdf". */
const folders = /^.*[/\\](?=.)/s

/** The names of the files to which the links of a list lead, one result for each line. */
export function extractAll(text: string): UrlFilenameResult[] {
  return linkLines(text, '处理').map(extract)
}

export function extract(url: string): UrlFilenameResult {
  const link = parseLink(url)
  if (!link) return { url, error: '链接格式无效' }
  try {
    // All of the path is decoded: a link that is broken anywhere is reported, not guessed at.
    percentDecode(link.path)
    const inPath = trim(percentDecode(link.lastSegment))
    const parameters = new Map(
      queryParameters(link.query ?? '').map(([name, value]) => [name.toLowerCase().replace(/[_-]/g, ''), value]),
    )
    const inQuery = nameParameters.map((name) => trim(parameters.get(name) ?? '')).find((name) => name !== '')
    const fileName = (inPath.includes('.') ? inPath : inQuery || inPath).replace(folders, '')
    return fileName ? { url, fileName } : { url, error: '链接中未找到文件名' }
  } catch {
    return { url, error: '链接转义格式无效' }
  }
}

/** The file names that were found, each on a line. */
export function copyText(results: readonly UrlFilenameResult[]): string {
  return results.flatMap(({ fileName }) => fileName ?? []).join('\n')
}
