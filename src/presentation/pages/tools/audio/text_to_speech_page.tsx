import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import DownloadDoneRounded from '@mui/icons-material/DownloadDoneRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import RecordVoiceOverRounded from '@mui/icons-material/RecordVoiceOverRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import VolumeUpRounded from '@mui/icons-material/VolumeUpRounded'
import { useEffect, useState } from 'react'
import { countCodePoints } from '@/core/text'
import * as TextToSpeechTools from '@/domain/services/audio/text_to_speech_tools'
import { ensureFreshTap } from '@/platform/fresh_tap'
import * as TextToSpeechService from '@/platform/speech/text_to_speech_service'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { type TextInput, useTextFact } from '@/presentation/models/text_input'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './text_to_speech_page.module.css'

const sample = '欢迎使用 Tessel文本转语音。'

/** Fifteen steps. An exact fifteenth, as rounded by the browser, would end one step below the top. */
const volumeStep = 0.0666

const sliders = [
  { name: 'rate', label: '语速', min: 0.5, max: 2, step: 0.1, text: (rate: number) => `${rate.toFixed(1)}x` },
  { name: 'pitch', label: '音调', min: 0.5, max: 2, step: 0.1, text: (pitch: number) => pitch.toFixed(1) },
  {
    name: 'volume',
    label: '音量',
    min: 0,
    max: 1,
    step: volumeStep,
    text: (volume: number) => `${Math.round(volume * 100)}%`,
  },
] as const

export function TextToSpeechPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id, sample)
  const length = useTextFact(text, lengthOf)
  const [voices, setVoices] = useState<readonly TextToSpeechService.SpeechVoiceOption[]>([])
  const [chosenId, setChosenId] = useState<string>()
  const [settings, setSettings] = useKeptState('settings', { rate: 1, pitch: 1, volume: 1 })
  const task = useToolTask<void>()
  const saving = useToolTask<void>()
  const file = useResultFile(task)
  useLongWork(saving, undefined, '生成')
  const voice = voices.find(({ id }) => id === chosenId) ?? TextToSpeechTools.preferredVoice(voices)

  useEffect(() => TextToSpeechService.followVoices(setVoices), [])

  const sentences = () => TextToSpeechTools.sentencesOf(TextToSpeechTools.inspect(text.value, settings.rate).text)

  const play = async () => {
    if (!(await ensureFreshTap())) return
    task.say('正在调用本机系统音色', 'plain')
    await task.run((signal) => TextToSpeechService.speak(sentences(), voice?.id, settings, signal), {
      done: '播放完成',
      failed: '播放失败：',
    })
  }

  const stop = () => {
    task.dropResult()
    task.say('已停止')
  }

  /** Goes on beside the playing. */
  const save = () =>
    saving.run(async (signal, report) => {
      try {
        const spoken = sentences()
        task.say('正在调用系统语音服务生成音频文件', 'plain')
        const speech = await TextToSpeechService.synthesize(spoken, settings, signal, report)
        await file.save(speech, 'text-to-speech.wav', 'audio/wav')
      } catch (error) {
        if (!signal.aborted) task.fail(error, '音频导出失败：')
      }
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel="开始播放"
      primaryIcon={VolumeUpRounded}
      onPrimary={play}
      secondaryLabel="停止"
      onSecondary={stop}
    >
      <ToolSectionPanel
        title="朗读内容"
        icon={RecordVoiceOverRounded}
        subtitle="文本仅发送给本机系统语音服务，最多 5000 字符"
        trailing={
          <span className={styles.length} data-over={length > TextToSpeechTools.longestText}>
            {length}/{TextToSpeechTools.longestText}
          </span>
        }
      >
        <ToolTextArea
          label="朗读内容"
          hint="输入需要朗读的中文或其他语言文本"
          sample={sample}
          input={text}
          minLines={7}
          maxLines={12}
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="声音设置"
        icon={TuneRounded}
        subtitle={voice ? `${voice.locale} · ${voice.name}` : '使用系统默认音色'}
      >
        <ToolSelect
          label="系统音色"
          options={Object.fromEntries(voices.map(({ id, name, locale }) => [id, `${name} · ${locale}`]))}
          value={voice?.id ?? ''}
          onChange={setChosenId}
        />
        {sliders.map(({ name, text, ...slider }) => (
          <ToolSlider
            key={name}
            {...slider}
            value={settings[name]}
            valueText={text(settings[name])}
            onChange={(value) => setSettings({ ...settings, [name]: value })}
          />
        ))}
      </ToolSectionPanel>
      <ToolSectionPanel title="平台能力" icon={DownloadDoneRounded}>
        <div className={styles.ability}>
          <Icon icon={AudioFileRounded} size={24} />
          <div>
            <strong>支持播放与音频文件导出</strong>
            <p>使用系统语音服务生成音频；播放期间支持停止，系统接口不支持原地暂停</p>
            <p>导出的文件使用内置合成音（普通话），首次使用需下载约 9 MB</p>
          </div>
        </div>
        <Button
          variant="outlined"
          startIcon={saving.busy ? <Spinner size={20} /> : <Icon icon={DownloadRounded} size={20} />}
          disabled={saving.busy}
          onClick={save}
        >
          {saving.busy ? `正在生成 ${Math.floor((saving.progress ?? 0) * 100)}%` : '生成并导出 WAV'}
        </Button>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** A text that is far too long needn't be counted exactly with every key. */
function lengthOf(input: TextInput): number {
  return input.length > 10 * TextToSpeechTools.longestText ? input.length : countCodePoints(input.value)
}
