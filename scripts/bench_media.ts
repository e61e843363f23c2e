import { spawnSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Browser, Page } from 'playwright'
import { choose, fingerRests, onToolPage, seen, timeUntil } from './bench_pages'
import { type Measure, signedIn } from './bench_texts'

const folder = mkdtempSync(join(tmpdir(), 'bench-'))
process.once('exit', () => rmSync(folder, { recursive: true, force: true }))

/** Milliseconds that the machine's own FFmpeg takes. */
function ffmpeg(...command: readonly string[]): number {
  const start = performance.now()
  const { status, stderr, error } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...command], { encoding: 'utf8' })
  if (status !== 0) throw new Error(`ffmpeg: ${error?.message ?? stderr}`)
  return performance.now() - start
}

/** The middle of three, as the app's own times are: a single one is often far off while the machine does other work. */
function ffmpegMedian(...command: readonly string[]): number {
  const times = [ffmpeg(...command), ffmpeg(...command), ffmpeg(...command)]
  return times.sort((a, b) => a - b)[1] ?? 0
}

/** Like a phone's: moving, grained, with sound. */
function film(name: string, size: string, bitrate: string): string {
  const path = join(folder, name)
  const picture = ['-f', 'lavfi', '-i', `testsrc2=s=${size}:r=30:d=10,noise=alls=12:allf=t`]
  const sound = ['-f', 'lavfi', '-i', 'sine=440:d=10', '-c:a', 'aac']
  ffmpeg(...picture, ...sound, '-c:v', 'libx264', '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', '-b:v', bitrate, path)
  return path
}

/** The speed of films depends on the machine, so its own FFmpeg does the same work beside the app. */
export async function measuresOfMedia(browser: Browser, address: string): Promise<Measure[]> {
  const context = await signedIn(browser, address, 'bench-media')
  const clip = film('clip.mp4', '1280x720', '6M')
  const huge = join(folder, 'huge.mp4')
  ffmpeg('-stream_loop', '9', '-i', film('part.mp4', '1920x1080', '36M'), '-c', 'copy', huge)

  const encoder = (bitrate: string) => ['-c:v', 'libx264', '-preset', 'veryfast', '-b:v', bitrate, '-c:a', 'copy']
  const native = ffmpegMedian('-i', clip, '-vf', 'scale=640:360', ...encoder('2M'), join(folder, 'small.mp4'))

  const mark = join(folder, 'mark.png')
  ffmpeg('-f', 'lavfi', '-i', 'testsrc2=s=400x200', '-frames:v', '1', mark)
  const laid = [
    '[1][0]scale2ref=w=iw*0.2:h=ow/mdar[small][film]',
    '[small]format=rgba,colorchannelmixer=aa=0.8[mark]',
    '[film][mark]overlay=W-w-0.035*W:H-h-0.035*W',
  ].join(';')
  const marked = ['-i', clip, '-i', mark, '-filter_complex', laid, ...encoder('4M')]
  const nativeMark = ffmpegMedian(...marked, join(folder, 'marked.mp4'))

  const recording = join(folder, 'recording.wav')
  ffmpeg('-f', 'lavfi', '-i', 'sine=440:d=594', '-ac', '2', '-c:a', 'pcm_s16le', recording)

  const played = (page: Page, label: string) => async () => {
    const made = page.getByLabel(label)
    await seen(made)
    await made.evaluate(async (player: HTMLMediaElement) => {
      while (player.readyState < player.HAVE_CURRENT_DATA) await new Promise(requestAnimationFrame)
    })
  }

  return [
    {
      name: '500 MB 的视频，到看见信息和首帧',
      limit: 1000,
      measure: () =>
        onToolPage(context, 'video-compress', async (page) => {
          const time = await timeUntil(
            page,
            () => choose(page, '选择视频', huge),
            () => seen(page.locator('video[poster^="blob:"]')),
          )
          const loaded = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name))
          if (loaded.some((name) => name.includes('ffmpeg-core'))) throw new Error('the media core was loaded')
          return time
        }),
    },
    {
      name: '10 秒 720p 缩到 640 宽',
      limit: Math.round(1.5 * native),
      measure: () =>
        onToolPage(context, 'video-compress', async (page) => {
          await choose(page, '选择视频', clip)
          await fingerRests(page)
          await page.getByText('50%', { exact: true }).tap()
          return timeUntil(
            page,
            () => page.getByRole('button', { name: '开始压缩' }).tap(),
            played(page, '处理后的视频'),
          )
        }),
    },
    {
      name: '10 秒 720p 添加水印',
      limit: Math.round(5 * nativeMark),
      measure: () =>
        onToolPage(context, 'video-watermark', async (page) => {
          await choose(page, '选择视频', clip)
          await choose(page, '选择水印图片', mark)
          return timeUntil(
            page,
            () => page.getByRole('button', { name: '生成水印视频' }).tap(),
            played(page, '处理后的视频'),
          )
        }),
    },
    {
      name: '100 MB 的 WAV 调高音量，到可以试听',
      limit: 1000,
      measure: () =>
        onToolPage(context, 'audio-volume', async (page) => {
          await choose(page, '选择音频', recording)
          return timeUntil(
            page,
            () => page.getByRole('button', { name: '调节音量' }).tap(),
            played(page, '处理后的音频'),
          )
        }),
    },
  ]
}
