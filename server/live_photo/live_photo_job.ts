import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { FormatError } from '@/core/errors'
import { standardColours } from '@/domain/services/media/standard_colours'
import { coreInNode, fileInNode } from '@/platform/media/core_in_node'
import { AndroidFfmpegRunner } from '@/platform/media/ffmpeg_runner'
import { diskFile } from './disk_file'
import { filmCommand, filmSeconds, filmSize, type Scene, type Size } from './film_command'
import { motionPhoto } from './motion_photo'

const longestCover = 4096
const longestPreview = 1280
const white = { background: 'white' }

/** Makes a live photo of pictures and clips, with the first as its cover: `live.jpg` and, to look at, `cover.jpg`. */
export async function makeLivePhoto(
  paths: readonly string[],
  folder: string,
  time: Readonly<Record<string, string>>,
  report: (done: number) => void,
): Promise<void> {
  const reader = new AndroidFfmpegRunner(await coreInNode())
  const inCore = reader.mount(paths.map(diskFile))
  const scenes = await Promise.all(paths.map(async (path, at) => (await pictureAt(path)) ?? clipAt(reader, inCore, at)))
  const [first] = scenes
  if (!first) throw new FormatError('请先选择素材')

  const size = filmSize(first)
  const inputs = paths.map((path, at) => (scenes[at]?.clip ? diskFile(path) : smallPicture(path, size)))
  const [cover, film] = await Promise.all([
    coverOf(first.clip ? firstPicture(reader, inCore[0] ?? '', first) : paths[0], time),
    Promise.all(inputs).then((files) => filmOf(scenes, files, size, report)),
  ])
  await sharp(cover)
    .resize({ width: longestPreview, height: longestPreview, fit: 'inside', withoutEnlargement: true })
    .jpeg()
    .toFile(join(folder, 'cover.jpg'))
  await writeFile(join(folder, 'live.jpg'), motionPhoto(cover, film))
}

function coverOf(picture: string | Uint8Array | undefined, time: Readonly<Record<string, string>>): Promise<Buffer> {
  return sharp(picture)
    .autoOrient()
    .resize({ width: longestCover, height: longestCover, fit: 'inside', withoutEnlargement: true })
    .flatten(white)
    .withExif({ IFD2: time })
    .jpeg({ quality: 92 })
    .toBuffer()
}

async function smallPicture(path: string, size: Size): Promise<File> {
  const picture = sharp(path)
    .autoOrient()
    .resize({ ...size, fit: 'inside' })
    .flatten(white)
  return fileInNode('', await picture.png({ compressionLevel: 1 }).toBuffer())
}

/** Nothing when it is no picture. Drawings in SVG could name other files. */
async function pictureAt(path: string): Promise<Scene | undefined> {
  const { format, autoOrient } = await sharp(path)
    .metadata()
    .catch(() => ({ format: undefined, autoOrient: undefined }))
  return format === 'svg' ? undefined : autoOrient
}

function clipAt(reader: AndroidFfmpegRunner, paths: readonly string[], at: number): Scene {
  try {
    const clip = reader.probe(paths[at] ?? '', 0)
    if (clip.width > 0) return { width: clip.width, height: clip.height, clip }
  } catch {
    // The sentence below says it.
  }
  throw new FormatError(`第 ${at + 1} 个素材不是图片或视频，或者没有下载完整，请换一个`)
}

function firstPicture(reader: AndroidFfmpegRunner, path: string, { clip }: Scene): Uint8Array {
  const colours = clip?.isHdr ? ['-vf', standardColours] : []
  return decoded(() => {
    reader.execute(['-nostdin', '-i', path, ...colours, '-frames:v', '1', '/cover.png'])
    return reader.read('/cover.png')
  })
}

/** In a core of its own: one that has worked for long runs out of memory. */
async function filmOf(
  scenes: readonly Scene[],
  files: readonly File[],
  size: Size,
  report: (done: number) => void,
): Promise<Uint8Array> {
  const runner = new AndroidFfmpegRunner(await coreInNode())
  const output = '/film.mp4'
  const command = filmCommand(scenes, runner.mount([...files]), size, output)
  return decoded(() => {
    runner.execute(command, (seconds) => report(Math.min(1, Math.max(0, seconds / filmSeconds))))
    // A clip without a picture is left out in silence.
    const isWhole = runner.probe(output, 0).durationSeconds > filmSeconds - 0.1
    return isWhole ? runner.read(output) : new Uint8Array()
  })
}

function decoded(run: () => Uint8Array): Uint8Array {
  try {
    const bytes = run()
    if (bytes.length > 0) return bytes
  } catch {
    // FFmpeg's words mean nothing to users.
  }
  throw new FormatError('有视频解码失败，可能没有下载完整或格式不支持，请换一个素材')
}
