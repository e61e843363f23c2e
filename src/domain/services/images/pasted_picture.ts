import { type DecodedFileBase64, decode } from '@/core/file_base64_tools'

/** A picture's Base64 as it stands in style sheets, web pages, Markdown and JSON, where a header can say more than its type. */
export function decodePasted(text: string): DecodedFileBase64 {
  const [, found] = /data:[^,\s"'()]*;base64,([^"'()<>]*)/i.exec(text) ?? []
  return decode(found ?? text.replace(/^\s*["'`]|["'`][,;\s]*$/g, ''))
}
