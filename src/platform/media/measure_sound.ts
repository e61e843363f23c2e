import type { SoundLevels } from '@/domain/services/audio/sound_levels'
import type { MediaRun } from '@/domain/services/media/media_model'
import * as AudioMediaService from './audio_media_service'
import { codecsService } from './browser_codecs/codecs_worker'
import { readMediaInfo, readSamples } from './media_reader'
import { pieceMeter } from './piece_meter'

/** Measures a file's whole sound while it is decoded. */
export async function measureSound(
  file: File,
  waveformPoints: number,
  { signal, report }: MediaRun = {},
): Promise<SoundLevels> {
  const { durationSeconds } = await readMediaInfo(file, signal)
  const measured = await codecsService.run('measureSamples', [file, durationSeconds, waveformPoints, report], signal)
  if (measured) return measured
  const meter = pieceMeter(durationSeconds, waveformPoints, report)
  if (!(await readSamples(file, meter.add, signal))) {
    const form = { sampleRate: 44_100, channels: 2, bitDepth: 16 }
    const request = { file, operation: 'convertAudio', outputFormat: 'wav', arguments: form } as const
    const { bytes } = await AudioMediaService.process(request, { signal })
    await readSamples(bytes, meter.add, signal)
  }
  return meter.levels()
}
