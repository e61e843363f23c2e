import * as AppHaptics from './app_haptics'

let audio: AudioContext | undefined

/** Browsers let a page sound later only when it has made itself ready right after a tap. */
export function prepareAlarm(): void {
  audio ??= new AudioContext()
  const context = audio
  context.resume().then(() => context.suspend())
}

/** Three notes that say that something has ended, and as many pulses for the hand. */
export async function raiseAlarm(): Promise<void> {
  AppHaptics.alarm()
  const context = audio
  if (!context) return
  await context.resume()
  const start = context.currentTime
  const notes = [880, 880, 1175].map((frequency, place) => ring(context, frequency, start + place * 0.3))
  notes.at(-1)?.addEventListener('ended', () => context.suspend())
}

function ring(context: AudioContext, frequency: number, at: number): OscillatorNode {
  const tone = new OscillatorNode(context, { frequency })
  const volume = new GainNode(context, { gain: 0 })
  volume.gain.setValueAtTime(0, at)
  volume.gain.linearRampToValueAtTime(0.5, at + 0.02)
  volume.gain.exponentialRampToValueAtTime(0.001, at + 0.6)
  tone.connect(volume).connect(context.destination)
  tone.start(at)
  tone.stop(at + 0.6)
  return tone
}
