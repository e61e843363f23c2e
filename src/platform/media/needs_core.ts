import { firstFrame } from '@/domain/services/audio/mp3_header'
import { isOggChain } from '@/domain/services/audio/ogg_chain'
import { isRareWav } from '@/domain/services/audio/wav_file'

/** How files begin that browsers and their readers don't know, but the media core does. */
const beginnings = [
  // Films: FLV, RMVB, MPG and VOB, and both WMV and WMA.
  ...['FLV\x01', '.RMF', '\0\0\x01\xb3', '\0\0\x01\xba', '\x30\x26\xb2\x75'],
  // Recorders: AMR, CAF, AU.
  ...['#!AMR', 'caff', '.snd'],
  // Music without loss: APE, WV, TTA, MPC, W64, DSF.
  ...['MAC ', 'wvpk', 'TTA1', 'MP+', 'MPCK', 'riff\x2e\x91', 'DSD '],
  // Sound of discs: AC3, DTS, MP2.
  ...['\x0b\x77', '\x7f\xfe\x80\x01', '\xff\xf4', '\xff\xf5', '\xff\xfc', '\xff\xfd'],
]
/** The same of files that hold chunks, without the first one's size. */
const chunked = ['RIFFAVI ', 'RIFFCDXA', 'FORMAIFF', 'FORMAIFC']

/** Old voices and films, and music without loss, in the container of Vorbis and Opus. */
const rareInOgg = /^OggS.*(Speex {3}|\x80theora|\x7fFLAC)/s

/** The index of films from before 2005 may be compressed. */
const compressedIndex = /^.{4}moov.{4}cmov/s

/** By what is in the file: films and voice messages often bear another kind's name. */
export async function needsCore(file: Blob): Promise<boolean> {
  const read = async (from: number, length: number) =>
    new Uint8Array(await file.slice(from, from + length).arrayBuffer())
  const start = String.fromCharCode(...(await read(firstFrame(await read(0, 10)), 1024)))
  const isForeign = beginnings.some((beginning) => start.startsWith(beginning))
  const isChunked = chunked.includes(start.slice(0, 4) + start.slice(8, 12))
  if (start.startsWith('OggS')) return rareInOgg.test(start) || isOggChain(file)
  return isForeign || isChunked || compressedIndex.test(start) || (await isOldBroadcast(file)) || isRareWav(file)
}

/** Films and sound of television before H.264, in the packets that camcorders and downloads use too. */
async function isOldBroadcast(file: Blob): Promise<boolean> {
  const bytes = new Uint8Array(await file.slice(0, 2 ** 16).arrayBuffer())
  // Camcorders put a time before each packet.
  const first = [0, 4].find((at) => bytes[at] === 0x47 && bytes[at + at + 188] === 0x47)
  if (first === undefined) return false
  for (let packet = first; packet + 188 <= bytes.length; packet += first + 188) {
    const [table, form = 0, length = 0] = bytes.subarray(packet + 5)
    // The table that says what the streams are.
    if (table !== 2 || form >> 4 !== 11) continue
    const end = packet + 8 + (form % 16) * 256 + length - 4
    const sizeAt = (at: number) => ((bytes[at] ?? 0) % 16) * 256 + (bytes[at + 1] ?? 0)
    for (let at = packet + 17 + sizeAt(packet + 15); at < end; at += 5 + sizeAt(at + 3)) {
      if ([1, 2, 3, 4, 0x10].includes(bytes[at] ?? 0)) return true
    }
    return false
  }
  return false
}
