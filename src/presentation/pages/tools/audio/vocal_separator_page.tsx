import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import MusicNoteRounded from '@mui/icons-material/MusicNoteRounded'
import RecordVoiceOverRounded from '@mui/icons-material/RecordVoiceOverRounded'
import SpatialAudioRounded from '@mui/icons-material/SpatialAudioRounded'
import { durationText } from '@/core/duration_text'
import { baseName } from '@/core/file_names'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import { audioTool, type SoundResultProps } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { type SeparatedSound, separateSound } from './edit_sound'

const parts: readonly (readonly [name: 'center' | 'side', icon: IconSource, title: string, about: string])[] = [
  ['center', RecordVoiceOverRounded, '中央声道（近似人声）', 'L+R / 2 · 双声道 WAV'],
  ['side', MusicNoteRounded, '左右差分（近似伴奏）', 'L−R / 2 · 双声道 WAV'],
]

const separate = audioTool<Record<never, never>, SeparatedSound>({
  title: '声道分解',
  icon: SpatialAudioRounded,
  about: '完全本地处理双声道（立体声）音频，输出 WAV',
  ready: ({ file }) => `已载入 ${file.name}`,
  fields: {},
  view: Explanation,
  action: ['生成中央声道与伴奏声道', EqualizerRounded],
  working: '正在计算中央声道与左右差分声道',
  failed: '声道分解失败：',
  operate: ({ sound }, run) => separateSound(sound, run),
  done: ({ durationSeconds }) => `处理完成 · ${durationText(durationSeconds)} · 已生成 2 个 WAV`,
  result: SeparatedParts,
  caution: '这不是 AI 音源分离。人声不在中央、混响较强或伴奏也位于中央时，结果会残留或同时损失部分乐器。',
})

function Explanation() {
  return (
    <p>
      中央声道：取 L+R，通常保留居中的人声、底鼓等。
      <br />
      左右差分：取 L−R，通常削弱居中人声并保留侧方乐器。
    </p>
  )
}

function SeparatedParts({ result, sound, save }: SoundResultProps<SeparatedSound>) {
  const saved = (name: 'center' | 'side') =>
    save && (() => save(result[name], `${baseName(sound.file.name)}-${name}.wav`, 'audio/wav'))
  return (
    <ToolSpacedResultList>
      {parts.map(([name, icon, title, about]) => (
        <ToolSectionPanel
          key={name}
          title={title}
          icon={icon}
          subtitle={about}
          trailing={<SaveButton label={`导出${title}`} onSave={saved(name)} />}
        >
          <SoundPlayer file={result[name]} label={title} />
        </ToolSectionPanel>
      ))}
    </ToolSpacedResultList>
  )
}

export const VocalSeparatorPage = ({ tool }: ToolPageProps) => <AudioToolPage tool={tool} row={separate} />
