import { type DecodedFileBase64, decode, unknownType } from '@/core/file_base64_tools'
import { identify } from '@/core/files/file_kind'

/** With the ending that its content asks for: a phone opens no ".bin", and few texts say what they hold. */
export async function decodeFile(text: string): Promise<DecodedFileBase64> {
  const decoded = decode(text)
  const { bytes, mimeType } = decoded
  if (decoded.extension !== 'bin' || bytes.length < 4) return decoded
  const { extension, mime } = await identify(new Blob([bytes]))
  return { bytes, mimeType: mimeType === unknownType ? mime : mimeType, extension }
}
