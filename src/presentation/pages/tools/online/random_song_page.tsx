/*
 * Fetches a random song with singer, cover and lyrics, and lets the user hear or save its sound.
 * Loading the song's details and loading its sound are separate: `load` fills `song`, and the clip
 * player fetches the sound only when play or download is pressed. Both report through the player's
 * notice. Cover and sound addresses pass through `songMediaAddress` before use.
 */
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import PersonRounded from '@mui/icons-material/PersonRounded'
import SkipNextRounded from '@mui/icons-material/SkipNextRounded'
import { useState } from 'react'
import { type DeliveredSong, randomSong, songMediaAddress } from '@/data/remote/song_api'
import { songFileName } from '@/domain/services/online/songs'
import { useClipPlayer } from '@/presentation/models/use_clip_player'
import { usePageSignal } from '@/presentation/models/use_page_signal'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ClipStatus } from './clip_status'
import styles from './song_page.module.css'

export function RandomSongPage({ tool }: ToolPageProps) {
  const [song, setSong] = useState<DeliveredSong>()
  // Covers the request for the song's details only; the player has its own `busy` for the sound.
  const [loading, setLoading] = useState(false)
  const player = useClipPlayer('点击换一首开始')
  const pageSignal = usePageSignal()

  const load = async () => {
    setLoading(true)
    player.say('加载中...', 'plain')
    try {
      // Tied to the page's signal, so the request can end when the page is left.
      const next = await randomSong(pageSignal())
      // The old clip is dropped only once a new song has arrived, and before that song is shown. A
      // failed request thus leaves the previous song playable, and the new one cannot be paired
      // with the old sound.
      player.clear('已加载')
      setSong(next)
    } catch (error) {
      player.fail(error, '加载失败：')
    }
    // Reached after success and failure alike, since the catch block handles the error and does
    // not rethrow it.
    setLoading(false)
  }
  // Falsy while no song is loaded or when the song comes without a sound address. Play and
  // download then do nothing.
  const sound = song?.sound && songMediaAddress(song.sound)
  // Pausing comes first, so it does not depend on an address.
  const play = () => (player.isPlaying ? player.pause() : sound && player.play(sound))

  return (
    <ToolPageChrome
      tool={tool}
      statusText={`歌曲、头像与歌词来自${song?.source?.name ?? '唱鸭'}；媒体经本应用服务器中转。`}
      busy={loading}
      resultFile={player.file}
      primaryLabel={loading ? '加载中' : '换一首'}
      primaryIcon={SkipNextRounded}
      onPrimary={load}
      secondaryLabel={song && (player.isPlaying ? '暂停' : '播放')}
      onSecondary={play}
    >
      <SoftPanel className={styles.panel}>
        <Cover key={song?.cover} address={song?.cover} color={tool.color} />
        <h2>{song?.singer ?? '点击换一首加载'}</h2>
        {song?.lyrics && <p className={styles.lyrics}>{song.lyrics}</p>}
        <ClipStatus player={player} />
        <Button
          variant="outlined"
          startIcon={<DownloadRounded />}
          disabled={!song || (player.busy && !player.clip)}
          onClick={() => song && sound && player.save(songFileName(song), sound)}
        >
          下载歌曲
        </Button>
      </SoftPanel>
    </ToolPageChrome>
  )
}

/**
 * The singer's picture on the disc, or a plain figure when there is none or it cannot be loaded.
 */
function Cover({ address, color }: { address: string | undefined; color: string }) {
  // Stays true once the image has failed. The parent passes the cover as `key`, so a different
  // cover mounts a new component and gets a fresh try.
  const [isBroken, setIsBroken] = useState(false)
  return (
    <span className={styles.disc} style={{ color }}>
      {address && !isBroken ? (
        <img src={songMediaAddress(address)} alt="" onError={() => setIsBroken(true)} />
      ) : (
        <PersonRounded />
      )}
    </span>
  )
}
