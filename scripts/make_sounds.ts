/**
 * Makes the sounds that the app plays: `npm run sounds`. Needs Debian's `ffmpeg`. The files are committed, so only who
 * changes a sound runs this.
 */

import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { rate, type Samples, seconds } from './sounds/loop'
import { loops, woodenFish } from './sounds/sounds'

const folder = new URL('../src/presentation/pages/tools/audio/sounds/', import.meta.url).pathname
mkdirSync(folder, { recursive: true })

/** Encoders put some silence before the sound, each its own. Whoever loops it leaves out the beginning of the file. */
const overlap = 0.25

for (const [name, make, level] of loops) {
  const loop = atLevel(make(), level)
  const samples = new Float32Array((seconds + overlap) * rate).map((_, at) => loop[at % loop.length] ?? 0)
  write(`${name}.mp3`, samples, ['-b:a', '48k'])
}
// Without any encoder in its way it sounds at once.
write('wooden_fish.wav', atLevel(woodenFish(), 0.02).subarray(0, rate / 2), [
  '-fflags',
  '+bitexact',
  '-flags:a',
  '+bitexact',
])
write('silence.mp3', new Float32Array(seconds * rate), ['-ar', '8000', '-b:a', '8k'])

/** With the wanted average; single peaks above that which have no room are rounded off. */
function atLevel(samples: Samples, level: number): Samples {
  const average = Math.sqrt(samples.reduce((sum, sample) => sum + sample ** 2, 0) / samples.length)
  return samples.map((sample) => 0.85 * Math.tanh((sample * level) / average / 0.85))
}

function write(name: string, samples: Samples, options: readonly string[]): void {
  const input = new Uint8Array(samples.buffer, samples.byteOffset, samples.byteLength)
  const given = ['-f', 'f32le', '-ar', `${rate}`, '-ac', '1', '-i', '-']
  execFileSync('ffmpeg', ['-v', 'error', ...given, '-map_metadata', '-1', ...options, '-y', folder + name], { input })
  console.log(name)
}
