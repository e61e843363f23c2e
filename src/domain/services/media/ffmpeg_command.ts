import { type Options, optionsOf } from './media_arguments'
import type { MediaArguments, MediaOperation, MediaSource } from './media_model'
import { pictureBitrate } from './picture_bitrate'
import { evenSides, filterOf, filters, fittedInto, inSquares, inStandardColours, stillSteps } from './picture_filters'
import { encodableSize, largestOf, type Size } from './video_size'

export interface FfmpegTask {
  readonly operation: MediaOperation
  /** More than one for a merge. */
  readonly sources: readonly [MediaSource, ...MediaSource[]]
  /** Where the watermark lies. */
  readonly picture?: string
  readonly arguments?: MediaArguments
  readonly lengths?: readonly number[]
  readonly outputFormat: string
  readonly output: string
  /** The part of a long clip that is reversed by itself. */
  readonly piece?: { readonly start: number; readonly seconds: number }
}

type Arguments = readonly (string | number)[]

/** What FFmpeg is told, in the form of its command line. */
export function ffmpegCommand(task: FfmpegTask): string[] {
  const command = commands[task.operation](task, optionsOf(task.arguments))
  return commandOf([...keptPauses(task), ...command], task.output)
}

/** The picture seen last: a position at the very end of a clip, or where only its sound goes on, has none behind it. */
export function lastPictureCommand({ sources: [source], arguments: given, output }: FfmpegTask): string[] {
  const options = optionsOf(given)
  const place = isReadThrough(source) ? ['-sseof', -10] : positionOf(options)
  const picture = [...filterOf(stillSteps(source, options)), '-vsync', 'passthrough', '-update', 1]
  return commandOf(['-noaccurate_seek', ...place, '-i', source.path, ...picture], output)
}

/** The pictures at several positions, in their order, which the clip is read for only once. */
export function picturesCommand({ sources: [source], arguments: given }: FfmpegTask, positions: readonly number[]) {
  const [first = 0] = isReadThrough(source) ? [] : positions
  // Rounded, a time must not lie behind its picture.
  const reached = positions.map((position) => `gte(t,${(position - first - 0.001).toFixed(3)})`).join('+')
  const picture = filterOf([`select='gt(${reached},selected_n)'`, ...stillSteps(source, optionsOf(given))])
  const all = ['-vsync', 'passthrough', '-frames:v', positions.length]
  return commandOf([...from(first), '-i', source.path, ...picture, ...all], '/picture%d.png')
}

export function commandOf(given: Arguments, output: string): string[] {
  return ['-hide_banner', '-loglevel', 'error', '-nostdin', '-y', ...given.map(String), output]
}

/** How long the result will be, as far as that is known before. */
export function expectedSeconds({ operation, sources, arguments: given }: FfmpegTask): number {
  const { number, range } = optionsOf(given)
  const whole = sources.reduce((sum, { durationSeconds }) => sum + durationSeconds, 0)
  if (operation === 'trimAudio' || operation === 'trimVideo') return Math.min(whole, range().end - range().start)
  if (operation === 'videoToGif') return Math.min(whole, number('durationSeconds', 3, 0.1, 30))
  return whole / number('playbackRate', 1, 0.5, 2) / number('speed', 1, 0.5, 2)
}

const commands: Readonly<Record<MediaOperation, (task: FfmpegTask, options: Options) => Arguments>> = {
  convertAudio: ({ sources: [source], outputFormat }, options) => [
    ...['-i', source.path, '-vn', '-af'],
    // Of a sound shorter than their frames, encoders would make nothing.
    [withPauses, inChannels(source, options.integer('channels', 2, 1, 2)), 'apad=whole_dur=0.05'].join(','),
    ...encodedAudio(outputFormat, options),
  ],
  extractAudio: (task) => filteredAudio(task),
  trimAudio: ({ sources: [source] }, options) => [...cut(source, options), '-vn', '-af', withPauses, ...wavAudio],
  mergeAudio: ({ sources }) => [
    ...inputs(sources),
    '-filter_complex',
    // The form of the first, also where others differ.
    [
      ...sources.map((source, at) => `[${at}:a]${withPauses},${inChannels(source, sources[0].channels)}[a${at}]`),
      `${sources.map((_, at) => `[a${at}]`).join('')}concat=n=${sources.length}:v=0:a=1[outa]`,
    ].join(';'),
    ...['-map', '[outa]', '-ar', sources[0].sampleRate, '-ac', sources[0].channels, ...wavAudio],
  ],
  adjustVolume: (task, { number }) => filteredAudio(task, `volume=${number('gainDb', 0, -60, 24)}dB`),
  // Of less than a tenth of a second the filter may make nothing.
  speedAudio: (task, { number }) => filteredAudio(task, 'apad=whole_dur=0.1', `atempo=${number('speed', 1, 0.5, 2)}`),
  fadeAudio: (task, { number }) => {
    const [fadeIn, fadeOut] = [number('fadeInSeconds', 0.5, 0, 60), number('fadeOutSeconds', 0.5, 0, 60)]
    const seconds = number('durationSeconds', task.sources[0].durationSeconds || 1, 0.01, 86_400)
    // To FFmpeg a fade of 0 seconds is one of 44,100 samples.
    const fades = [
      fadeIn > 0 && `afade=t=in:st=0:d=${fadeIn}`,
      fadeOut > 0 && `afade=t=out:st=${Math.max(0, seconds - fadeOut)}:d=${fadeOut}`,
    ]
    return filteredAudio(task, fades.filter(Boolean).join(',') || 'anull')
  },
  denoiseAudio(task, { number }) {
    // The share that is taken away, as the filter counts it: in dB.
    const reduction = -20 * Math.log10(1 - number('noiseReduction', 0.75, 0, 0.99999))
    const floor = number('noiseThresholdDb', -42, -80, -20)
    return filteredAudio(task, `afftdn=nf=${floor}:nr=${Math.min(97, Math.max(0.01, reduction)).toFixed(2)}`)
  },

  muteVideo: (task, options) => ['-i', task.sources[0].path, '-map', '0:v:0', ...keptPicture(task, options), '-an'],
  trimVideo: (task, options) => {
    const [source] = task.sources
    const { start, end } = options.range()
    const { input, lead, pictures } = seenFrom(source, start)
    const whole = source.isLengthGuessed ? end : source.durationSeconds
    const chosen = ['-ss', lead, '-t', Math.max(0, Math.min(end, whole) - start), ...filters(source, pictures)]
    return [...input, ...chosen, ...encodedVideo(task, options)]
  },
  rotateVideo: (task, options) => {
    const [source] = task.sources
    const turns: Readonly<Record<number, string>> = { 90: 'transpose=1', 180: 'hflip,vflip', 270: 'transpose=2' }
    const turn = turns[options.integer('degrees', 90, 0, 270)] ?? 'null'
    return ['-i', source.path, ...filters(source, turn), ...encodedVideo(task, options)]
  },
  compressVideo: resized,
  resizeVideo: resized,
  convertVideo: resized,
  cropVideo: (task, options) => {
    const made = options.size()
    const size = `${made.width}:${made.height}`
    const fitted =
      options.given.cover === true
        ? `scale=${size}:force_original_aspect_ratio=increase,crop=${size}`
        : `${fittedInto(size)}:black`
    const [source] = task.sources
    const picture = [...inSquares(source), fitted, ...inStandardColours(source), 'setsar=1'].join(',')
    return ['-i', source.path, '-vf', picture, ...encodedVideo(task, options, made)]
  },
  // Only the pictures' times change, so they needn't be encoded anew.
  speedVideo: (task, options) => {
    const { sources } = task
    const [{ path }] = sources
    const rate = options.number('playbackRate', 1, 0.5, 2)
    // What is silent before the sound begins changes its length too.
    const faster = `aresample=async=1:first_pts=0,atempo=${rate}`
    const sound = ['-map', '1:a?', ...keptPicture(task, options), '-af', faster, ...encodedSound(sources)]
    return ['-itsscale', 1 / rate, '-i', path, '-i', path, '-map', '0:v:0', ...sound]
  },
  adjustVideoVolume: (task, options) => [
    ...['-i', task.sources[0].path, '-map', '0:v:0', '-map', '0:a?', ...keptPicture(task, options)],
    ...['-af', `volume=${options.number('gainDb', 0, -24, 12)}dB`, ...encodedSound(task.sources)],
  ],
  adjustVideoColor: (task, options) => {
    const [source] = task.sources
    const { brightness, contrast, saturation } = options.colours()
    const colours = `eq=brightness=${brightness}:contrast=${contrast}:saturation=${saturation}`
    return ['-i', source.path, ...filters(source, colours), ...encodedVideo(task, options)]
  },
  watermarkVideo: (task, options) => {
    const { sources, picture = '' } = task
    const [source] = sources
    const { number } = options
    const size = `scale2ref=w=iw*${number('widthRatio', 0.2, 0.05, 0.5)}:h=ow/mdar`
    const opacity = `format=rgba,colorchannelmixer=aa=${number('opacity', 0.8, 0.1, 1)}`
    const laid = [`overlay=${watermarkPlace(options)}`, ...evenSides(source)].join(',')
    const film = `[0:v]${[...inSquares(source), ...inStandardColours(source), 'null'].join(',')}[film]`
    const graph = `${film};[1:v][film]${size}[wm][base];[wm]${opacity}[mark];[base][mark]${laid}[v]`
    const maps = ['-map', '[v]', '-map', '0:a?']
    return ['-i', source.path, '-i', picture, '-filter_complex', graph, ...maps, ...encodedVideo(task, options)]
  },
  /** Without its sound. */
  reverseVideo: (task, options) => {
    const { sources, piece = { start: 0, seconds: sources[0].durationSeconds } } = task
    const [source] = sources
    const { input, lead, pictures } = seenFrom(source, piece.start)
    const chosen = `trim=start=${lead}:duration=${piece.seconds}`
    const chain = filters(source, pictures, chosen, 'reverse', 'setpts=PTS-STARTPTS')
    return [...input, ...chain, '-an', ...encodedPicture(task, options)]
  },
  mergeVideo: (task, options) => {
    const { sources } = task
    if (task.outputFormat === 'm4a') return soundOfMerge(task)
    const { width, height } = encodableSize(largestOf(sources))
    const fitted = fittedInto(`${width}:${height}`)
    const parts = sources.flatMap((source, at) => [
      `[${at}:v]${[...inSquares(source), fitted, ...inStandardColours(source)].join(',')},setsar=1,fps=30,format=yuv420p[v${at}]`,
      `${source.hasAudio ? `[${at}:a]${mergedSound(source)}` : silence(source.durationSeconds)}[a${at}]`,
    ])
    const joined = `${sources.map((_, at) => `[v${at}][a${at}]`).join('')}concat=n=${sources.length}:v=1:a=1[v][a]`
    const maps = ['-map', '[v]', '-map', '[a]']
    const graph = [...parts, joined].join(';')
    return [...inputs(sources), '-filter_complex', graph, ...maps, ...encodedVideo(task, options)]
  },
  screenshotVideo: ({ sources: [source] }, options) => [
    ...part(source, positionOf(options)),
    ...[...filterOf(stillSteps(source, options)), '-frames:v', 1],
  ],
  videoToGif: ({ sources: [source] }, { number, integer }) => {
    const { durationSeconds } = source
    const fps = integer('fps', 12, 1, 30)
    const lastStart = Math.max(0, durationSeconds - 1 / fps)
    const start = Math.min(number('startSeconds', 0, 0, 86_400), lastStart)
    const scale = `scale=${integer('width', 480, 120, 1280)}:-2:flags=lanczos`
    const picture = [`fps=${fps}`, ...inSquares(source), scale, ...inStandardColours(source)].join(',')
    const place = [...from(start), '-t', number('durationSeconds', 3, 0.1, 30)]
    return [...part(source, place), '-vf', picture, '-loop', 0]
  },
}

const wavAudio = ['-c:a', 'pcm_s16le']

/** Where a recording paused or packets were lost, there is silence: otherwise what follows would move up. */
const withPauses = 'aresample=async=1'

/** In this container FFmpeg takes pauses of more than ten seconds for faults. */
function keptPauses({ sources: [{ format, width }] }: FfmpegTask): Arguments {
  return format === 'ogg' && width === 0 ? ['-dts_delta_threshold', 3600] : []
}

const mergedSound = (source: MediaSource) => `aresample=44100,${inChannels(source, 2)},aformat=channel_layouts=stereo`
const silence = (seconds: number) => `anullsrc=r=44100:cl=stereo,atrim=duration=${seconds}`

/** FFmpeg itself makes one channel 3 dB quieter when it becomes two, and two that become one as much louder. */
function inChannels({ channels }: Pick<MediaSource, 'channels'>, wanted: number): string {
  if (channels === 1 && wanted === 2) return 'pan=stereo|c0=c0|c1=c0'
  if (channels === 2 && wanted === 1) return 'pan=mono|c0=0.5*c0+0.5*c1'
  // Some old voices don't tell how their channels lie, which `aformat` takes for others.
  return channels === wanted || wanted > 2 ? 'anull' : `${surroundInTwo},${inChannels({ channels: 2 }, wanted)}`
}

/** Whole numbers it would make 8 dB quieter, so that no sum can be too loud: here only those that are become quieter. */
const surroundInTwo = 'aformat=sample_fmts=fltp:channel_layouts=stereo,alimiter=level=0:latency=1'

/** Each input's sound lasts exactly as long as its pictures. */
function soundOfMerge({ sources, lengths = [] }: FfmpegTask): Arguments {
  const parts = sources.map((source, at) => {
    const seconds = lengths[at] ?? source.durationSeconds
    return `${source.hasAudio ? `[${at}:a]${mergedSound(source)},apad,atrim=duration=${seconds}` : silence(seconds)}[a${at}]`
  })
  const joined = `${sources.map((_, at) => `[a${at}]`).join('')}concat=n=${sources.length}:v=0:a=1[a]`
  return [...inputs(sources), '-filter_complex', [...parts, joined].join(';'), '-map', '[a]', ...encodedSound(sources)]
}

function inputs(sources: readonly MediaSource[]): string[] {
  return sources.flatMap(({ path }) => ['-i', path])
}

/** A clip read for its part from `start` on, which begins at `lead`, and its pictures at an even rate. */
function seenFrom(source: MediaSource, start: number) {
  // The picture seen at the start may have come long before, as on slides: those from there on are read, and all but the
  // last of them left out. Times before 0 would be taken for a fault in discs and broadcasts, and the part begin early.
  const isRead = isReadThrough(source)
  const lead = isRead ? start : 5
  const place = isRead ? [] : ['-itsoffset', lead, '-noaccurate_seek', ...from(start)]
  // Where only the sound goes on, the last one is still seen.
  const pictures = `tpad=stop=-1:stop_mode=clone,fps=${evenRate(source)}:start_time=${lead}`
  return { input: [...place, '-i', source.path], lead, pictures }
}

/** Pictures a second, enough for smooth ones between slides. */
export function evenRate({ frameRate }: MediaSource): number {
  return frameRate < 20 ? 30 : frameRate
}

function cut(source: MediaSource, { range }: Options): Arguments {
  const { start, end } = range()
  return part(source, [...from(start), '-to', end])
}

function part(source: MediaSource, place: Arguments): Arguments {
  return isReadThrough(source) ? ['-i', source.path, ...place] : [...place, '-i', source.path]
}

/** Here FFmpeg finds neither a place in a chain of streams nor the whole picture that later ones only change. */
function isReadThrough({ format }: MediaSource): boolean {
  return format === 'ogg'
}

/** Looking for the very start passes by the first picture where that comes a little after it. */
function from(seconds: number): Arguments {
  return seconds > 0 ? ['-ss', seconds] : []
}

function positionOf({ number }: Options): Arguments {
  return from(number('positionSeconds', 0, 0, 86_400))
}

function filteredAudio({ sources, outputFormat }: FfmpegTask, ...chain: readonly string[]): Arguments {
  const encoded = outputFormat === 'm4a' ? encodedSound(sources) : wavAudio
  return ['-i', sources[0].path, '-vn', '-af', [withPauses, ...chain].join(','), ...encoded]
}

/** Rates that a codec can't take become the next higher one that it can. */
const codecs: Readonly<Record<string, { codec: string; rates?: readonly number[]; quality?: Arguments }>> = {
  mp3: { codec: 'libmp3lame', rates: [8000, 11_025, 12_000, 16_000, 22_050, 24_000, 32_000, 44_100, 48_000] },
  ogg: { codec: 'libvorbis', quality: ['-q:a', 5] },
  // With longer frames the core crashes at 48 kHz.
  opus: { codec: 'libopus', rates: [8000, 12_000, 16_000, 24_000, 48_000], quality: ['-frame_duration', 10] },
  flac: { codec: 'flac' },
  aac: { codec: 'aac', rates: [8000, 11_025, 12_000, 16_000, 22_050, 24_000, 32_000, 44_100, 48_000, 64_000, 96_000] },
}

const codecOf = (format: string) => codecs[format === 'm4a' ? 'aac' : format]

/** The rate that a format has in place of the wanted one. */
export function encodedRate(format: string, wanted: number): number {
  const { rates = [wanted] } = codecOf(format) ?? {}
  return rates.find((possible) => possible >= wanted) ?? rates.at(-1) ?? wanted
}

function encodedAudio(format: string, { integer, given }: Options): Arguments {
  const rate = encodedRate(format, integer('sampleRate', 44_100, 8000, 192_000))
  const { codec, quality = [] } = codecOf(format) ?? {
    codec: Number(given.bitDepth) === 8 ? 'pcm_u8' : Number(given.bitDepth) === 24 ? 'pcm_s24le' : 'pcm_s16le',
  }
  const hasBitrate = format !== 'wav' && format !== 'ogg'
  return [
    ...['-ar', rate, '-ac', integer('channels', 2, 1, 2), '-c:a', codec, ...quality],
    ...(hasBitrate ? ['-b:a', integer('audioBitrate', 192_000, 32_000, 320_000)] : []),
  ]
}

function encodedVideo(task: FfmpegTask, options: Options, made?: Size): Arguments {
  return [...encodedPicture(task, options, made), ...encodedSound(task.sources)]
}

/** A clip's sound stays as good as it was, up to where nobody hears a difference. */
export function encodedSound(sources: readonly MediaSource[]): Arguments {
  const best = Math.max(...sources.map(({ hasAudio, audioBitRate }) => (hasAudio ? audioBitRate || 192_000 : 0)))
  return ['-c:a', 'aac', '-b:a', Math.min(192_000, Math.max(64_000, best))]
}

function encodedPicture(task: FfmpegTask, options: Options, made?: Size): Arguments {
  const { operation, sources } = task
  const [source] = sources
  // Otherwise the last of several slides is seen again for as long as the ones before.
  const asTheyCome = ['-vsync', 'vfr']
  const bitRate = Math.max(...sources.map((each) => each.bitRate))
  const bitrate = pictureBitrate(operation, options, { ...source, bitRate }, made)
  // Of joined clips each takes what it needs, up to that of the richest.
  const asNeeded = operation === 'mergeVideo' ? ['-crf', 20, '-maxrate', bitrate, '-bufsize', 2 * bitrate] : []
  return [...asTheyCome, ...restingEnd(task, options), '-c:v', 'h264_mediacodec', '-b:v', bitrate, ...asNeeded]
}

const retimed: readonly MediaOperation[] = ['trimVideo', 'reverseVideo', 'mergeVideo']

/** The encoder forgets how long the last picture rests. */
function restingEnd({ operation, sources: [{ pictureEnd }] }: FfmpegTask, { number }: Options): Arguments {
  if (!pictureEnd || retimed.includes(operation)) return []
  const scale = 90_000
  const end = Math.round((pictureEnd / number('playbackRate', 1, 0.5, 2)) * scale)
  // Which of the two clocks its times are in depends on when the sound begins.
  const clocks = ['-enc_time_base:v', `1/${scale}`, '-video_track_timescale', scale]
  return [...clocks, '-bsf:v', `setts=duration=max(DURATION\\,${end}-PTS)`]
}

/** What phones and browsers play in an MP4 file. */
const playable = ['h264', 'hevc', 'vp9', 'av1']

/** As it is, where that can be played. */
function keptPicture(task: FfmpegTask, options: Options): Arguments {
  const [source] = task.sources
  const isPlayable = playable.includes(source.codec ?? '')
  return isPlayable ? ['-c:v', 'copy'] : [...filters(source), ...encodedPicture(task, options)]
}

function resized(task: FfmpegTask, options: Options): Arguments {
  const made = options.size()
  const [source] = task.sources
  const picture = [`scale=${made.width}:${made.height}`, ...inStandardColours(source)].join(',')
  return ['-i', source.path, '-vf', picture, ...encodedVideo(task, options, made)]
}

function watermarkPlace({ number, given: { position } }: Options): string {
  const margin = `main_w*${number('marginRatio', 0.035, 0, 0.15)}`
  if (position === 'center') return '(main_w-overlay_w)/2:(main_h-overlay_h)/2'
  const x = position === 'topLeft' || position === 'bottomLeft' ? margin : `main_w-overlay_w-${margin}`
  const y = position === 'topLeft' || position === 'topRight' ? margin : `main_h-overlay_h-${margin}`
  return `${x}:${y}`
}
