import type { SoundLevels } from '@/domain/services/audio/sound_levels'
import { pieceMeter } from '../piece_meter'
import { readSamples } from './read_samples'

/** Undefined: this browser can't decode the file in pieces. */
export async function measureSamples(
  file: Blob,
  ...[durationSeconds, waveformPoints, report]: Parameters<typeof pieceMeter>
): Promise<SoundLevels | undefined> {
  const meter = pieceMeter(durationSeconds, waveformPoints, report)
  return (await readSamples(file, meter.add)) ? meter.levels() : undefined
}
