/*
 * Plays spoof songs one after another and saves the current one, with a clip player holding the
 * sound, its file and its status. The main button toggles between play and pause, the second one
 * moves on to another song, and the disc and labels follow the player's state. The page keeps no
 * state of its own.
 */
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import MusicNoteRounded from '@mui/icons-material/MusicNoteRounded'
import MusicOffRounded from '@mui/icons-material/MusicOffRounded'
import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import { spoofSongAddress } from '@/data/remote/song_api'
import { useClipPlayer } from '@/presentation/models/use_clip_player'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ClipStatus } from './clip_status'
import styles from './song_page.module.css'

export function QuilloSongPage({ tool }: ToolPageProps) {
  const player = useClipPlayer('点击播放开始')
  // A song can be saved before anything was played: the download button is blocked only while the
  // player is busy without a clip. Once a clip is there, it stays usable even during further work.
  const { busy, isPlaying } = player
  // Passes true outright, where `play` passes `player.isHeard`. A song that was saved but not yet
  // heard is therefore passed over here, while the play button would start it.
  const next = () => player.play(spoofSongAddress(), true)
  // One that was only saved so far is the next to be heard.
  const play = () => (isPlaying ? player.pause() : player.play(spoofSongAddress(), player.isHeard))

  return (
    <ToolPageChrome
      tool={tool}
      statusText="随机播放与下载；音频经固定接口中转。"
      busy={busy}
      resultFile={player.file}
      primaryLabel={busy ? '加载中' : isPlaying ? '暂停' : '播放'}
      primaryIcon={isPlaying ? PauseRounded : PlayArrowRounded}
      onPrimary={play}
      secondaryLabel="下一首"
      onSecondary={next}
    >
      <div className={styles.head}>
        <span className={styles.disc} style={{ color: tool.color }} data-playing={isPlaying}>
          <MusicNoteRounded />
          <MusicOffRounded />
        </span>
        <h2>恶搞Quillo歌曲</h2>
        <p>随机播放恶搞歌曲</p>
      </div>
      <SoftPanel className={styles.panel}>
        <ClipStatus player={player} />
        <Button
          variant="outlined"
          startIcon={<DownloadRounded />}
          disabled={busy && !player.clip}
          onClick={() => player.save('quillo', spoofSongAddress())}
        >
          下载当前歌曲
        </Button>
      </SoftPanel>
    </ToolPageChrome>
  )
}
