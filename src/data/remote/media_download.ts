import { pictureKindOf } from '@/core/pictures/picture_kind'
import { fileExtension } from '@/domain/services/online/parsed_media'
import * as RemoteBytesClient from '@/platform/http/remote_bytes_client'
import { relayedAddress } from './online_address'

const mebibyte = 1024 * 1024

/** A picture or clip of a post, with the name of its file but for the ending. */
export interface MediaFile {
  readonly address: string
  readonly name: string
  readonly isVideo: boolean
}

export interface DownloadedFile {
  readonly content: Blob
  readonly fileName: string
  readonly mimeType: string
}

const mimeTypes: Readonly<Record<string, string>> = {
  png: 'image/png',
  webp: 'image/webp',
  gif: 'image/gif',
  bmp: 'image/bmp',
}

/** From its site, or else through our own service. The browser keeps the content: it may be large. */
export async function downloadMedia(media: MediaFile, signal: AbortSignal): Promise<DownloadedFile> {
  const { address, name, isVideo } = media
  const maxBytes = (isVideo ? 150 : 30) * mebibyte
  const content = await RemoteBytesClient.getFile(address, { timeout: 90_000, maxBytes, signal }).catch((error) => {
    if (signal.aborted) throw error
    return RemoteBytesClient.getFile(relayedAddress(address), { timeout: 150_000, maxBytes, signal })
  })
  if (isVideo) return { content, fileName: `${name}.${fileExtension(address, true)}`, mimeType: 'video/mp4' }
  // Sites send another kind of picture than the address says.
  const kind = pictureKindOf(new Uint8Array(await content.slice(0, 12).arrayBuffer()))
  const named = fileExtension(address, false)
  const extension = kind && kind.extension !== named.replace('jpeg', 'jpg') ? kind.extension : named
  return { content, fileName: `${name}.${extension}`, mimeType: mimeTypes[extension] ?? 'image/jpeg' }
}
