import BedtimeRounded from '@mui/icons-material/BedtimeRounded'
import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import NightlightRounded from '@mui/icons-material/NightlightRounded'
import StopRounded from '@mui/icons-material/StopRounded'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { SoundMix } from '@/platform/sounds/sound_mix'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { type Noise, noises } from './noises'
import { SoundTile } from './sound_tile'
import silence from './sounds/silence.mp3'
import styles from './white_noise_tool_page.module.css'

const mostAtOnce = 3
const firstVolume = 0.6
const sleepTimes: Readonly<Record<string, string>> = { 15: '15 分钟', 30: '30 分钟', 60: '60 分钟', off: '关闭定时' }

export function WhiteNoiseToolPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const task = useToolTask<void>()
  /** In the order in which they were started. */
  const [playing, setPlaying] = useState<readonly Noise[]>([])
  /** Also of silent sounds: started again, they are as loud as before. */
  const [volumes, setVolumes] = useState<ReadonlyMap<Noise, number>>(new Map())
  const [sleep, setSleep] = useState<{ minutes: number }>()
  const volumeOf = (noise: Noise) => volumes.get(noise) ?? firstVolume

  const [mix] = useState(() => new SoundMix(tool.title, silence))

  const stopAll = () => {
    for (const { url } of playing) mix.stop(url)
    setPlaying([])
    task.say('已停止全部声音')
  }
  const fallSilent = useEffectEvent(stopAll)

  useEffect(() => {
    mix.onPause = () => fallSilent()
    return () => mix.close()
  }, [mix])

  useEffect(() => {
    if (!sleep) return
    const timer = setTimeout(() => {
      fallSilent()
      setSleep(undefined)
    }, sleep.minutes * 60_000)
    return () => clearTimeout(timer)
  }, [sleep])

  const remove = (noise: Noise) => setPlaying((before) => before.filter((other) => other !== noise))

  const lastTapped = useRef<Noise>(undefined)

  const toggle = async (noise: Noise) => {
    lastTapped.current = noise
    if (playing.includes(noise)) {
      mix.stop(noise.url)
      remove(noise)
      return task.say(`已停止${noise.title}`)
    }
    if (playing.length >= mostAtOnce) return task.say(`最多同时播放 ${mostAtOnce} 个白噪音`, 'error')
    setPlaying([...playing, noise])
    try {
      const isPlaying = await mix.play(noise.url, volumeOf(noise))
      // What was said of a later tap stands.
      if (isPlaying && lastTapped.current === noise) task.say(`正在播放${noise.title}`)
    } catch (error) {
      remove(noise)
      task.fail(error, '播放失败：')
    }
  }

  const setVolume = (changed: readonly Noise[], volume: number) => {
    setVolumes(new Map([...volumes, ...changed.map((noise) => [noise, volume] as const)]))
    for (const { url } of changed) mix.setVolume(url, volume)
  }

  const resetVolumes = () => {
    setVolume(playing, firstVolume)
    task.say(`音量已恢复为 ${percent(firstVolume)}`)
  }

  const chooseSleep = async (button: HTMLElement) => {
    const chosen = await chooseFromMenu(navigator, button, sleepTimes, sleep && String(sleep.minutes))
    if (!chosen) return
    setSleep(chosen === 'off' ? undefined : { minutes: Number(chosen) })
    task.say(chosen === 'off' ? '已关闭睡眠定时' : `${chosen} 分钟后自动停止`)
  }

  const isPlaying = playing.length > 0
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="停止全部"
      primaryIcon={StopRounded}
      primaryEnabled={isPlaying}
      onPrimary={stopAll}
      secondaryLabel="恢复默认音量"
      onSecondary={resetVolumes}
    >
      <SoftPanel className={styles.head}>
        <span className={styles.badge}>
          <Icon icon={isPlaying ? EqualizerRounded : NightlightRounded} size={26} />
        </span>
        <div>
          <strong>{isPlaying ? `正在混合 ${playing.length} 种环境音` : '选择一种声音开始放松'}</strong>
          <p>{sleep ? `${sleep.minutes} 分钟后自动停止` : '最多同时播放三种声音'}</p>
        </div>
        <button
          type="button"
          title="睡眠定时"
          aria-label="睡眠定时"
          aria-haspopup="menu"
          data-on={sleep !== undefined}
          onClick={(event) => chooseSleep(event.currentTarget)}
        >
          <Icon icon={BedtimeRounded} size={24} />
        </button>
      </SoftPanel>
      <ToolSectionPanel title="环境音" icon={EqualizerRounded} subtitle={`可同时混合最多 ${mostAtOnce} 种声音`}>
        <div className={styles.tiles}>
          {noises.map((noise) => (
            <SoundTile
              key={noise.title}
              noise={noise}
              isPlaying={playing.includes(noise)}
              volume={volumeOf(noise)}
              volumeText={percent(volumeOf(noise))}
              onToggle={() => toggle(noise)}
              onVolume={(volume) => setVolume([noise], volume)}
            />
          ))}
        </div>
      </ToolSectionPanel>
      <ToolResultPanel
        title="当前混音"
        value={playing.map((noise) => `${noise.title} ${percent(volumeOf(noise))}`).join('\n')}
        placeholder="选择一种环境音开始播放"
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
}

function percent(volume: number): string {
  return `${Math.round(volume * 100)}%`
}
