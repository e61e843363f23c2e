/** Everything that the media engine does with a sound file. */
const audioOperations = [
  'convertAudio',
  'trimAudio',
  'mergeAudio',
  'adjustVolume',
  'speedAudio',
  'fadeAudio',
  'denoiseAudio',
] as const

const videoOperations = [
  'extractAudio',
  'compressVideo',
  'muteVideo',
  'trimVideo',
  'rotateVideo',
  'resizeVideo',
  'cropVideo',
  'convertVideo',
  'speedVideo',
  'adjustVideoVolume',
  'adjustVideoColor',
  'watermarkVideo',
  'mergeVideo',
  'reverseVideo',
  'screenshotVideo',
  'videoToGif',
] as const

export type MediaOperation = (typeof audioOperations)[number] | (typeof videoOperations)[number]

export function needsVideo(operation: MediaOperation): boolean {
  return (videoOperations as readonly MediaOperation[]).includes(operation)
}

export interface MediaCapabilities {
  /** Refusals begin with it. */
  readonly platform: string
  readonly audioInputFormats: readonly string[]
  readonly audioOutputFormats: readonly string[]
  readonly videoInputFormats: readonly string[]
  readonly videoOutputFormats: readonly string[]
  readonly hasNativeRuntime: boolean
  /** One line for the user, which refusals end with. */
  readonly note: string
  supports(operation: MediaOperation): boolean
  /** Takes a bare extension, such as `mediaExtension` gives it. */
  acceptsAudio(extension: string): boolean
  acceptsVideo(extension: string): boolean
}

/** Taken as well, but not told: nobody reads a list of forty. */
export const rarerFormats = {
  audio:
    'caf mp4 mov mkv webm flv asf mka weba m4b 3ga 3g2 qta awb amrwb spx ac3 eac3 dts mp2 mpga mpc wv tta au snd aifc w64 ra slk silk'.split(
      ' ',
    ),
  video: 'mts m2ts m2t vob dat asf ogv ogg 3g2 f4v rm rmvb mpe qt'.split(' '),
}

export const mediaCapabilities: MediaCapabilities = {
  platform: 'android',
  audioInputFormats: ['wav', 'mp3', 'aac', 'm4a', 'flac', 'ogg', 'opus', 'wma', 'amr', 'ape', 'aiff', 'm4r', '3gp'],
  audioOutputFormats: ['wav', 'mp3', 'm4a', 'aac', 'flac', 'ogg', 'opus'],
  videoInputFormats: ['mp4', 'mov', 'm4v', 'webm', 'mkv', '3gp', 'avi', 'wmv', 'flv', 'mpg', 'ts'],
  videoOutputFormats: ['mp4'],
  hasNativeRuntime: true,
  note: 'Android 已接入 FFmpeg；音频可输出 WAV、MP3、M4A、AAC、FLAC、OGG、Opus，视频输出为 MP4',
  supports: (operation) => needsVideo(operation) || (audioOperations as readonly MediaOperation[]).includes(operation),
  acceptsAudio: (extension) =>
    [...mediaCapabilities.audioInputFormats, ...rarerFormats.audio].includes(extension.toLowerCase()),
  acceptsVideo: (extension) =>
    [...mediaCapabilities.videoInputFormats, ...rarerFormats.video].includes(extension.toLowerCase()),
}

/** As pages name them: "MP4、MOV". */
export function formatsText(formats: readonly string[]): string {
  return formats.join('、').toUpperCase()
}

/** What an operation may be told. Left out, or not a number where one belongs, it has its default; out of range, the bound. */
export type MediaArguments = {
  readonly [Name in
    | 'startSeconds'
    | 'endSeconds'
    | 'positionSeconds'
    | 'durationSeconds'
    | 'width'
    | 'height'
    | 'cover'
    | 'degrees'
    | 'fps'
    | 'playbackRate'
    | 'speed'
    | 'gainDb'
    | 'fadeInSeconds'
    | 'fadeOutSeconds'
    | 'noiseThresholdDb'
    | 'noiseReduction'
    | 'brightness'
    | 'contrast'
    | 'saturation'
    | 'position'
    | 'widthRatio'
    | 'opacity'
    | 'marginRatio'
    | 'reverseAudio'
    | 'sampleRate'
    | 'channels'
    | 'bitDepth'
    | 'audioBitrate'
    | 'videoBitrate']?: number | string | boolean
}

export interface MediaRequest {
  readonly file: File
  readonly operation: MediaOperation
  /** The extension of what comes out. */
  readonly outputFormat: string
  readonly arguments?: MediaArguments
  /** The picture that `watermarkVideo` draws. */
  readonly auxiliary?: File
  /** What a merge puts behind `file`, in order. */
  readonly additional?: readonly File[]
  /** How many seconds each input of a merge gets, where its pictures are joined elsewhere. */
  readonly lengths?: readonly number[]
}

/** How a page follows its work: an abort ends it at once, `report` hears how much is done, from 0 to 1. */
export interface MediaRun {
  readonly signal?: AbortSignal
  readonly report?: (done: number) => void
}

export interface MediaProcessResult {
  readonly bytes: Blob
  readonly extension: string
  readonly mimeType: string
  /** Known for WAV files. */
  readonly durationSeconds?: number
}

export interface MediaProbeResult {
  readonly format: string
  /** 0 when the file doesn't tell. */
  readonly durationSeconds: number
  /** Width and height as the clip is shown: a turned one has them swapped. */
  readonly width: number
  readonly height: number
  readonly byteLength: number
  readonly codec?: string
  readonly hasAudio: boolean
}

export interface VideoMetadata extends MediaProbeResult {
  readonly hasAudio: boolean
  /** What the file says of its length, where it breaks off before; infinite where it doesn't tell. */
  readonly statedSeconds?: number
}

export interface AudioConvertRequest {
  readonly file: File
  readonly targetFormat: string
  readonly sampleRate: number
  readonly channels: number
  /** Only WAV files have one. */
  readonly bitDepth: number
}

export interface VideoEditResult extends MediaProcessResult {
  /** 0 where the operation doesn't know it, as are width and height. */
  readonly durationSeconds: number
  readonly width: number
  readonly height: number
  readonly hasAudio: boolean
}

export interface VideoFrameResult {
  readonly positionSeconds: number
  /** A PNG file. */
  readonly bytes: Blob
}

export interface VideoInspectionResult {
  readonly metadata: VideoMetadata
  readonly frames: readonly VideoFrameResult[]
}

export type VideoWatermarkPosition = 'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight' | 'center'

/** All shares but the opacity are of the video's width. */
export interface VideoWatermarkSettings {
  readonly position: VideoWatermarkPosition
  readonly widthRatio: number
  readonly opacity: number
  readonly marginRatio: number
}

/** The extension of a file name, path or address, in lower case and its usual form; empty without a dot. */
export function mediaExtension(name: string): string {
  const [path = ''] = name.toLowerCase().split('?')
  const extension = path.includes('.') ? path.slice(path.lastIndexOf('.') + 1) : ''
  return usualForms.get(extension) ?? extension
}

/** An input, with what it tells about itself. */
export interface MediaSource extends MediaProbeResult {
  readonly path: string
  /** The file doesn't tell its length, or not the whole. */
  readonly isLengthGuessed?: boolean
  /** Bits per second of the picture; of the whole file where it doesn't tell. */
  readonly bitRate: number
  readonly frameRate: number
  /** Of the sound; 0 without one. */
  readonly sampleRate: number
  readonly channels: number
  readonly audioCodec?: string | undefined
  /** Bits per second of the sound; 0 where the file doesn't tell. */
  readonly audioBitRate: number
  /** When its last picture ends, where that is known. */
  readonly pictureEnd?: number | undefined
  /** Stored in another shape than it is shown in. */
  readonly isStretched?: boolean
  /** Brighter than ordinary screens show. */
  readonly isHdr?: boolean
  /** How its pictures tell brightness, as FFprobe names it. */
  readonly transfer?: string
}

const usualForms = new Map([
  ['aif', 'aiff'],
  ['oga', 'ogg'],
  ['mpeg', 'mpg'],
])

const mimeTypes: Readonly<Record<string, string>> = {
  wav: 'audio/wav',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  mp4: 'video/mp4',
  png: 'image/png',
  gif: 'image/gif',
}

export function mimeType(format: string): string {
  return mimeTypes[format] ?? 'application/octet-stream'
}
