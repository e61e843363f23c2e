/*
 * Plays random voice clips of a chosen character on a full screen in that character's colour. The
 * chosen entry of `voices` decides the portrait, the ground and the service folder, and one clip
 * player serves all of them. Changing the voice therefore has to empty the player first. The page
 * draws its own header and controls instead of using the common tool frame, so back, download and
 * tool actions are placed here by hand.
 */
import CloudDownloadOutlined from '@mui/icons-material/CloudDownloadOutlined'
import GraphicEqRounded from '@mui/icons-material/GraphicEqRounded'
import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import SkipNextRounded from '@mui/icons-material/SkipNextRounded'
import { useState } from 'react'
import { avatarAddress } from '@/data/remote/avatar_api'
import { outsideAddress } from '@/data/remote/online_address'
import { useClipPlayer } from '@/presentation/models/use_clip_player'
import { ToolAppBarActions } from '@/presentation/pages/tools/frame/tool_actions'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { ClipStatus } from './clip_status'
import styles from './random_voice_page.module.css'

/** Each with the service's folder and a drawn portrait, whose ground fills the screen. */
const voices = [
  { title: '随机怼人', folder: 'duiren', portrait: 'lorelei/33', ground: '#ffd5dc' },
  { title: '御姐撒娇', folder: 'yujie', portrait: 'lorelei/7', ground: '#c0aede' },
  { title: '绿茶语音', folder: 'greentea', portrait: 'lorelei/27', ground: '#d5f0d0' },
] as const

/**
 * Playing comes before saving on this page: the download button stays off until the player holds a
 * clip, and the file is then named after the voice, such as voice-御姐撒娇.
 */
export function RandomVoicePage({ tool }: ToolPageProps) {
  const [voice, setVoice] = useState<(typeof voices)[number]>(voices[0])
  // Starts out hopeful and turns false when the portrait fails to load. The page then shows an
  // icon and also drops the voice's ground colour, which belongs to the portrait.
  const [hasPortrait, setHasPortrait] = useState(true)
  const player = useClipPlayer('就绪')
  const { busy, isPlaying, clip } = player
  // The same for every clip of a voice, for example free/api/yujie/ for 御姐撒娇. Play and next both
  // pass it with true; they differ only in that the first one pauses while a clip is playing.
  const address = outsideAddress(`free/api/${voice.folder}/`)

  // Also runs when the current voice is tapped again, which empties the player and gives a failed
  // portrait another try.
  const choose = (next: typeof voice) => {
    // Without this the clip of the previous voice would remain and could be saved under the new
    // voice's title.
    player.clear('就绪')
    // A failure belongs to one portrait only. The image is keyed by portrait, so the next voice
    // gets a new element with its own loading and error.
    setHasPortrait(true)
    setVoice(next)
  }

  return (
    <div className={styles.page} style={{ background: hasPortrait ? voice.ground : undefined }}>
      {hasPortrait ? (
        <img
          key={voice.portrait}
          className={styles.portrait}
          src={avatarAddress(voice.portrait)}
          alt=""
          onError={() => setHasPortrait(false)}
        />
      ) : (
        <GraphicEqRounded className={styles.portrait} />
      )}
      <header className={styles.top}>
        <BackButton />
        <h1>御姐怼人语音</h1>
        <IconButton
          aria-label="下载语音"
          title="下载语音"
          disabled={!clip}
          onClick={() => player.save(`voice-${voice.title}`, address)}
        >
          <CloudDownloadOutlined />
        </IconButton>
        <ToolAppBarActions tool={tool} color="inherit" />
      </header>
      <div className={styles.voices}>
        {voices.map((other) => (
          <button key={other.folder} type="button" aria-pressed={other === voice} onClick={() => choose(other)}>
            {other.title}
          </button>
        ))}
      </div>
      <p className={styles.credit}>语音和人物图片由远程接口提供。</p>
      <div className={styles.bottom}>
        <ClipStatus player={player} className={styles.status} />
        <IconButton
          aria-label={isPlaying ? '暂停' : '播放'}
          className={styles.play}
          disabled={busy}
          onClick={() => (isPlaying ? player.pause() : player.play(address, true))}
        >
          {isPlaying ? <PauseRounded /> : <PlayArrowRounded />}
        </IconButton>
        <IconButton aria-label="下一首" disabled={busy} onClick={() => player.play(address, true)}>
          <SkipNextRounded />
        </IconButton>
      </div>
    </div>
  )
}
