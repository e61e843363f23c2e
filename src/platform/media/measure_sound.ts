import type { SoundLevels } from '@/domain/services/audio/sound_levels'
import type { MediaRun } from '@/domain/services/media/media_model'
import * as AudioMediaService from './audio_media_service'
import { codecsService } from './browser_codecs/codecs_worker'
import { decodeWhole, readMediaInfo } from './media_reader'
import { pieceMeter } from './piece_meter'

/** Measures a file's whole sound while it is decoded. */
export async function measureSound(
  file: File,
  waveformPoints: number,
  { signal, report }: MediaRun = {},
): Promise<SoundLevels> {
  const { durationSeconds } = await readMediaInfo(file, signal)
  const measure = (sound: Blob) =>
    codecsService.run('measureSamples', [sound, durationSeconds, waveformPoints, report], signal)
  const measured = await measure(file)
  if (measured) return measured
  const meter = pieceMeter(durationSeconds, waveformPoints, report)
  if (await decodeWhole(file, meter.add, signal)) return meter.levels()
  const form = { sampleRate: 44_100, channels: 2, bitDepth: 16 }
  const request = { file, operation: 'convertAudio', outputFormat: 'wav', arguments: form } as const
  const { bytes } = await AudioMediaService.process(request, { signal })
  const converted = await measure(bytes)
  if (!converted) throw new Error('a WAV file needs no decoder')
  return converted
}
