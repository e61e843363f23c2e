import { readReply, textIn } from '@/core/reply'

export interface Song {
  readonly singer: string
  readonly lyrics: string
  /** Addresses at the source; the gateway passes on what lies there. */
  readonly cover: string
  readonly sound: string
}

export function readSong(reply: string): Song {
  const fault = '歌曲响应格式异常'
  const song = readReply(reply, fault).get('data')
  if (!(song instanceof Map)) throw new Error(fault)
  return {
    singer: textIn(song, 'nickname') ?? '未知歌手',
    lyrics: textIn(song, 'lyrics') ?? '',
    cover: textIn(song, 'avatar_url') ?? '',
    sound: textIn(song, 'audiosrc') ?? '',
  }
}

/** Without the signs that no file's name can have. */
export function songFileName({ singer }: Song): string {
  return `song-${singer.replace(/[<>:"/\\|?*]/g, '')}`
}
