import type { MediaSource } from '@/domain/services/media/media_model'
import { standardColours } from '@/domain/services/media/standard_colours'

export interface Size {
  readonly width: number
  readonly height: number
}

/** What the film shows for a while: a picture, or a clip with what FFmpeg knows of it. */
export interface Scene extends Size {
  readonly clip?: Pick<MediaSource, 'hasAudio' | 'isHdr'>
}

export const filmSeconds = 3
const picturesPerSecond = 30
const longestSide = 1280
const shortestSide = 64

/** The film has the shape of its cover: viewers put one in the place of the other. */
export function filmSize({ width, height }: Size): Size {
  const scale = Math.min(1, longestSide / Math.max(width, height))
  const even = (side: number) => Math.max(shortestSide, Math.round((side * scale) / 2) * 2)
  return { width: even(width), height: even(height) }
}

/** Shows the scenes one after the other, each for an equal share. A clip that stands alone keeps its sound. */
export function filmCommand(scenes: readonly Scene[], paths: readonly string[], size: Size, output: string): string[] {
  const begin = (at: number) => Math.round((filmSeconds * picturesPerSecond * at) / scenes.length)
  const lengths = scenes.map((_, at) => begin(at + 1) - begin(at))
  const inputs = scenes.flatMap(({ clip }, at) => {
    const length = clip ? ['-t', `${(lengths[at] ?? 0) / picturesPerSecond}`] : []
    return [...length, '-i', paths[at] ?? '']
  })
  const parts = scenes.map((scene, at) => partOf(scene, at, lengths[at] ?? 0, size))
  const join = scenes.length > 1 ? `concat=n=${scenes.length}` : 'null'
  const film = `${scenes.map((_, at) => `[part${at}]`).join('')}${join}[film]`
  const hasSound = scenes.length === 1 && scenes[0]?.clip?.hasAudio
  return [
    ...['-hide_banner', '-loglevel', 'error', '-nostdin', '-y', ...inputs],
    ...['-filter_complex', [...parts, film].join(';'), '-map', '[film]'],
    ...(hasSound ? ['-map', '0:a:0', '-af', 'apad', '-c:a', 'aac', '-ac', '2'] : []),
    // Without a rate of its own the film of a picture never ends.
    ...['-t', `${filmSeconds}`, '-r', `${picturesPerSecond}`],
    ...['-c:v', 'libx264', '-preset', 'superfast', '-crf', '21', '-map_metadata', '-1'],
    ...['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709', '-movflags', '+faststart', output],
  ]
}

function partOf(scene: Scene, at: number, length: number, size: Size): string {
  const steps = [
    scene.clip && `fps=${picturesPerSecond}`,
    framed(scene, at, size),
    // A clip that is too short stays at its last picture.
    scene.clip
      ? `tpad=stop_mode=clone:stop_duration=${filmSeconds},trim=end_frame=${length}`
      : `loop=${length - 1}:1:0`,
    `setsar=1,settb=1/${picturesPerSecond},setpts=N`,
  ]
  return `[${at}:v:0]${steps.filter(Boolean).join(',')}[part${at}]`
}

/** A scene of another shape lies on a blurred picture of itself. */
function framed({ clip, ...scene }: Scene, at: number, { width, height }: Size): string {
  const colours = clip?.isHdr ? standardColours : 'format=yuv420p'
  const scale = `scale=${width}:${height}:out_color_matrix=${clip?.isHdr ? 'bt2020' : 'bt709'}:out_range=tv`
  if (Math.abs((scene.width * height) / (scene.height * width) - 1) < 0.02) return `${scale},${colours}`
  const small = [width, height].map((side) => Math.ceil(side / 16) * 2).join(':')
  return [
    `${scale}:force_original_aspect_ratio=decrease,${colours},split[scene${at}][copy${at}]`,
    `[copy${at}]scale=${small}:force_original_aspect_ratio=increase,crop=${small},gblur=4,scale=${width}:${height}[ground${at}]`,
    `[ground${at}][scene${at}]overlay=(W-w)/2:(H-h)/2,format=yuv420p`,
  ].join(';')
}
