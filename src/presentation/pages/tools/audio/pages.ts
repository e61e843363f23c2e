import { type ToolPages, whenLoaded } from '@/presentation/routing/tool_pages'

const analysis = () => import('./sound_analysis_page').then((m) => m.SoundAnalysisPage)
const edit = () => import('./sound_edit_page').then((m) => m.SoundEditPage)

export const pages: ToolPages = {
  'audio-editor': () => import('./audio_editor_page').then((m) => m.AudioEditorPage),
  'audio-compress': () => import('./audio_compress_page').then((m) => m.AudioCompressPage),
  'audio-convert': () => import('./audio_convert_page').then((m) => m.AudioConvertPage),
  'audio-denoise': edit,
  'audio-fade': edit,
  'audio-info': analysis,
  'audio-loudness': analysis,
  'audio-merge': () => import('./audio_merge_page').then((m) => m.AudioMergePage),
  'audio-speed': edit,
  'audio-trim': () => import('./audio_trim_page').then((m) => m.AudioTrimPage),
  'audio-volume': edit,
  'audio-waveform': analysis,
  'text-to-speech': () => import('./text_to_speech_page').then((m) => m.TextToSpeechPage),
  'vocal-separator': () => import('./vocal_separator_page').then((m) => m.VocalSeparatorPage),
  'white-noise': () => import('./white_noise_tool_page').then((m) => m.WhiteNoiseToolPage),
  'wooden-fish': () => import('./wooden_fish_tool_page').then((m) => whenLoaded(m.WoodenFishToolPage, m.merit)),
}
