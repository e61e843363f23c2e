import type { FfmpegCore } from '@ffmpeg/core'
import { FormatError } from '@/core/errors'
import type { MediaSource } from '@/domain/services/media/media_model'
import { mediaExtension } from '@/domain/services/media/media_model'

export class AndroidFfmpegException extends Error {
  override readonly name = 'AndroidFfmpegException'
  constructor(returnCode: number | undefined, output: string) {
    super(`Android FFmpeg failed (code ${returnCode ?? null})${output && `: ${output}`}`)
  }
}

export const nothingMade = '媒体运行时没有生成有效输出文件'
const nothingThere = '这里没有可以读出的内容。请换一段，或换一个能完整播放的文件再试'

/** FFmpeg's own words tell the user nothing. */
export async function inOurWords<Result>(work: () => Result | Promise<Result>): Promise<Result> {
  try {
    return await work()
  } catch (error) {
    if (error instanceof Error && error.message === nothingMade) throw new Error(nothingThere, { cause: error })
    if (!(error instanceof AndroidFfmpegException)) throw error
    // It ends with 69 when most of a file can't be decoded.
    const isDamaged = /\(code 69\)|invalid data found/i.test(error.message)
    throw new Error(isDamaged ? damaged : '文件无法处理，请更换文件后重试', { cause: error })
  }
}

const damaged = '文件不完整或已损坏，无法读取。请换一个能完整播放到结尾的文件再试'

/** The parts of FFprobe's report that are read. */
interface Report {
  readonly format?: { readonly format_name?: string; readonly duration?: string; readonly bit_rate?: string }
  readonly streams?: readonly Stream[]
  readonly packets?: readonly { readonly pts_time?: string; readonly duration_time?: string }[]
}

interface Stream {
  readonly codec_type?: string
  readonly codec_name?: string
  readonly width?: number
  readonly height?: number
  /** The shape of one pixel, such as "64:45"; "0:1" where it isn't known. */
  readonly sample_aspect_ratio?: string
  readonly bit_rate?: string
  readonly sample_rate?: string
  readonly channels?: number
  /** Such as "30000/1001". */
  readonly avg_frame_rate?: string
  readonly color_transfer?: string
  readonly disposition?: { readonly attached_pic?: number }
  readonly side_data_list?: readonly { readonly rotation?: number }[]
}

const longestLog = 1600

/** Runs FFmpeg in its core. The core's memory doesn't last: it is for one task of the user. */
export class AndroidFfmpegRunner {
  readonly #core: FfmpegCore
  #log: string[] = []

  constructor(core: FfmpegCore) {
    this.#core = core
    core.setLogger(({ message }) => this.#log.push(message))
  }

  /** The files aren't copied: FFmpeg reads what it needs of them. Gives their paths. */
  mount(files: readonly File[]): string[] {
    const blobs = files.map((data, at) => ({ name: `${at}.${mediaExtension(data.name)}`, data }))
    this.#core.FS.mkdir('/in')
    this.#core.FS.mount(this.#core.FS.filesystems.WORKERFS, { blobs }, '/in')
    return blobs.map(({ name }) => `/in/${name}`)
  }

  /** `onTime` hears how many seconds of the result are written. */
  execute(command: readonly string[], onTime?: (seconds: number) => void): void {
    this.#log = []
    this.#core.reset()
    // Until the first picture is written it tells the largest number that it has.
    this.#core.setProgress(({ time }) => Number.isSafeInteger(time) && onTime?.(time / 1e6))
    // The builder's lists name the encoder of phones.
    const args = command.flatMap((arg) => (arg === 'h264_mediacodec' ? softwareEncoder : arg))
    const code = this.#guarded(() => this.#core.exec(...args))
    if (code !== 0) throw new AndroidFfmpegException(code, this.#tail())
  }

  probe(path: string, byteLength: number): MediaSource {
    const { format, streams = [] } = this.#report(path, '-show_format', '-show_streams')
    if (!format) throw new FormatError(damaged)

    // A sound file's cover is no film.
    const video = streams.find(({ codec_type, disposition }) => codec_type === 'video' && !disposition?.attached_pic)
    const audio = streams.find(({ codec_type }) => codec_type === 'audio')
    const rotation = video?.side_data_list?.find((data) => data.rotation !== undefined)?.rotation ?? 0
    const [wide = 0, high = 0] = video?.sample_aspect_ratio?.split(':').map(Number) ?? []
    const stretch = wide > 0 && high > 0 ? wide / high : 1
    const [width, height] = [Math.round((video?.width ?? 0) * stretch), video?.height ?? 0]
    const [pictures = 0, each = 1] = video?.avg_frame_rate?.split('/').map(Number) ?? []
    const isTurned = Math.abs(rotation) % 180 === 90
    return {
      path,
      format: format.format_name ?? 'unknown',
      durationSeconds: Number(format.duration) || 0,
      // Of a chain it's the last stream's.
      isLengthGuessed: format.format_name === 'ogg' || this.#log.some((line) => line.includes('Estimating duration')),
      ...(isTurned ? { width: height, height: width } : { width, height }),
      isStretched: stretch !== 1,
      byteLength,
      codec: video?.codec_name,
      frameRate: pictures / each || 30,
      bitRate: Number(video?.bit_rate) || Number(format.bit_rate) || 0,
      hasAudio: audio !== undefined,
      sampleRate: Number(audio?.sample_rate) || 0,
      channels: audio?.channels ?? 0,
      audioCodec: audio?.codec_name,
      audioBitRate: Number(audio?.bit_rate) || 0,
      transfer: video?.color_transfer,
      isHdr: ['smpte2084', 'arib-std-b67'].includes(video?.color_transfer ?? ''),
    }
  }

  /** When the last picture ends, which may rest for long. Undefined where the file doesn't tell. */
  pictureEnd({ path, format, durationSeconds }: MediaSource): number | undefined {
    if (!format.includes('mp4')) return undefined
    const wanted = ['-select_streams', 'v:0', '-read_intervals', `${durationSeconds}%`, '-show_packets']
    const { packets = [] } = this.#report(path, ...wanted)
    const ends = packets.map((packet) => Number(packet.pts_time) + Number(packet.duration_time))
    return ends.filter(Number.isFinite).sort((a, b) => b - a)[0]
  }

  #report(path: string, ...wanted: string[]): Report {
    this.#log = []
    this.#core.reset()
    // Its return value is the same for good and bad files.
    const report = '/probe.json'
    const form = ['-v', 'warning', '-print_format', 'json']
    this.#guarded(() => this.#core.ffprobe(...form, ...wanted, '-i', path, '-o', report))
    return JSON.parse(new TextDecoder().decode(this.read(report)) || '{}')
  }

  /**
   * Goes through a file that doesn't tell how long it is. Without decoding that is quicker, but leaves out the last packet,
   * which may be half a second of sound.
   */
  countSeconds(path: string, isDecoded = false): number {
    let last = 0
    const streams = isDecoded ? ['-map', '0:a:0'] : ['-map', '0', '-c', 'copy']
    this.execute(['-i', path, ...streams, '-f', 'null', '-'], (seconds) => {
      last = Math.max(last, seconds)
    })
    return last
  }

  has(path: string): boolean {
    return this.#core.FS.analyzePath(path).exists && this.#core.FS.stat(path).size > 0
  }

  /** Takes a file out of the core; empty when FFmpeg wrote none. */
  read(path: string): Uint8Array<ArrayBuffer> {
    if (!this.has(path)) return new Uint8Array()
    const bytes = this.#core.FS.readFile(path)
    this.#core.FS.unlink(path)
    return bytes
  }

  write(path: string, content: string | Uint8Array): void {
    this.#core.FS.writeFile(path, content)
  }

  /** Where its memory is at an end the core stops in the middle. */
  #guarded<Result>(run: () => Result): Result {
    try {
      return run()
    } catch {
      throw new FormatError('这个文件超出了设备的处理能力，请先缩短或缩小后再试')
    }
  }

  #tail(): string {
    // The core says this after every run.
    const lines = this.#log.filter((line) => line !== 'Aborted()')
    return lines.join('\n').trim().slice(-longestLog)
  }
}

const softwareEncoder = ['libx264', '-preset', 'ultrafast', '-pix_fmt', 'yuv420p']
