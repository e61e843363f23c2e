import { useEffect, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { resolveLivePhotoUrl } from '@/data/remote/live_photo_api'
import { isBusyStage } from '@/domain/services/personal/live_photo/live_photo_models'
import { openApp } from '@/platform/open_app'
import { useHeldPage } from '@/presentation/models/use_held_page'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useNavigator } from '@/presentation/routing/page_stack'
import { ScrollingPage } from '@/presentation/widgets/pages/scrolling_page'
import { SubPageHeader } from '@/presentation/widgets/pages/sub_page_header'
import { showLiveMediaPicker } from './live_media_picker_sheet'
import { LivePhotoActions } from './live_photo_actions'
import colors from './live_photo_colors.module.css'
import {
  showLiveLeaveDialog,
  showLiveNoticeDialog,
  showLivePermissionDialog,
  showLiveSaveFailedDialog,
} from './live_photo_dialogs'
import { LivePhotoHero } from './live_photo_hero'
import { LivePhotoMaker } from './live_photo_maker'
import styles from './live_photo_page.module.css'
import { showLiveMomentsSheet, showLiveUsageSheet } from './live_photo_sheets'
import { liveStages } from './live_photo_stages'
import { LivePhotoSteps } from './live_photo_steps'

/** Pictures and clips become one photo that moves: picked, made by the service, saved into the album. */
export function LivePhotoPage() {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const { state } = useNotifier(LivePhotoMaker)
  const { stage, items, active, result } = state
  const [playing, setPlaying] = useState(false)

  useEffect(() => {
    LivePhotoMaker.open()
    return () => LivePhotoMaker.close()
  }, [])
  useHeldPage(isBusyStage(stage), () => !isBusyStage(LivePhotoMaker.state.stage) || showLiveLeaveDialog(navigator))

  const still = <Arguments extends unknown[]>(change: (...given: Arguments) => unknown) => {
    return (...given: Arguments) => {
      setPlaying(false)
      change(...given)
    }
  }

  const pick = async () => {
    const picked = await showLiveMediaPicker(navigator, items)
    if (picked && isShown()) LivePhotoMaker.take(picked)
  }

  const save = async () => {
    if (!(await AuthSessionController.ensureLoginForAction()) || !isShown()) return
    const saved = await LivePhotoMaker.save()
    if (!saved?.failure || !isShown()) return
    const { failure, message } = saved
    if (failure === 'permission') {
      if (await showLivePermissionDialog(navigator)) ports.showNotice('请在系统设置中允许访问照片', { kind: 'info' })
    } else if (failure === 'unsupported') {
      ports.showNotice(message, { kind: 'info' })
    } else if (failure !== 'expired' && failure !== 'cancelled') {
      if (await showLiveSaveFailedDialog(navigator, message)) await save()
    }
  }

  const post = async () => {
    if (stage === 'ready') await save()
    if (isShown() && LivePhotoMaker.state.stage === 'saved') await showLiveMomentsSheet(navigator, openWechat)
  }

  const openWechat = async () => {
    if (!(await openApp('weixin://')) && isShown()) await showLiveNoticeDialog(navigator)
  }

  const view = liveStages[stage](
    { ...state, playing },
    {
      pick: still(pick),
      start: still(() => LivePhotoMaker.start()),
      save,
      post,
      again: () => LivePhotoMaker.take([]),
      select: still((at) => LivePhotoMaker.select(at)),
      remove: still((at) => LivePhotoMaker.remove(at)),
      toggleVideo(at) {
        LivePhotoMaker.select(at)
        setPlaying(!playing || at !== active)
      },
    },
  )
  return (
    <div className={`${colors.live} ${styles.page}`}>
      <ScrollingPage
        header={
          <SubPageHeader
            title="Live动图"
            centeredTitle
            action={{ label: '使用说明', onTap: () => showLiveUsageSheet(navigator) }}
          />
        }
        bottomBar={
          <div className={styles.bottom}>
            <LivePhotoSteps states={view.steps} />
            <LivePhotoActions actions={view.actions} note={view.note} />
          </div>
        }
      >
        <div className={styles.content}>
          <LivePhotoHero
            items={items}
            active={active}
            cover={result?.coverUrl && stage !== 'failed' ? resolveLivePhotoUrl(result.coverUrl) : undefined}
            badge={view.badge}
            showLiveMark={view.isLive}
            playing={playing}
            onPlay={setPlaying}
          />
          <div className={styles.body}>{view.body}</div>
        </div>
      </ScrollingPage>
    </div>
  )
}
