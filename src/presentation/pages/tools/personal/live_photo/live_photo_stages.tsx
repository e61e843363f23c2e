import AccessTimeRounded from '@mui/icons-material/AccessTimeRounded'
import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import CheckRounded from '@mui/icons-material/CheckRounded'
import CloudUploadRounded from '@mui/icons-material/CloudUploadRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import type { ReactNode } from 'react'
import type { LivePhotoStage } from '@/domain/services/personal/live_photo/live_photo_models'
import { LiveMaterialSlots } from './live_material_slots'
import type { LiveActionSpec } from './live_photo_actions'
import type { LivePhotoHeroBadge } from './live_photo_hero'
import type { LivePhotoState } from './live_photo_maker'
import {
  LiveCountActions,
  LiveErrorBlock,
  LivePickerEntry,
  LiveProgressBlock,
  LiveSectionHeader,
  LiveStatusBlock,
} from './live_photo_sections'
import type { LiveSteps } from './live_photo_steps'
import { LiveRingIcon, LiveSpinnerRing } from './live_photo_visuals'

/** What the page does when something is tapped. */
export interface LivePhotoTaps {
  readonly pick: () => unknown
  readonly start: () => unknown
  readonly save: () => unknown
  readonly post: () => unknown
  readonly again: () => unknown
  readonly select: (at: number) => void
  readonly remove: (at: number) => void
  readonly toggleVideo: (at: number) => void
}

interface StageView {
  readonly badge?: LivePhotoHeroBadge
  readonly isLive?: boolean
  readonly body: ReactNode
  readonly steps: LiveSteps
  readonly actions: readonly LiveActionSpec[]
  readonly note: string
}

type Shown = LivePhotoState & { readonly playing: boolean }

const kinds = '图片 / 视频'
const soon = '请稍等，马上就好'
const keepOpen = '请保持页面开启'
const canBeSaved = '制作完成后，可保存到系统相册'

const icon = (Drawn: typeof CheckRounded, fontSize = 24) => <Drawn style={{ fontSize }} />
const working = (label: string): LiveActionSpec => ({ label, icon: <LiveSpinnerRing size={18} stroke={2} /> })
const moments = (onPressed?: () => unknown): LiveActionSpec => ({
  label: '发朋友圈',
  look: 'moments',
  icon: <img src="assets/function/live_photo/images/live_photo_moments.avif" width={22} height={22} alt="" />,
  onPressed,
})
const making = (block: ReactNode) => (
  <>
    <LiveSectionHeader title="正在制作">{kinds}</LiveSectionHeader>
    {block}
  </>
)

/** What the page shows at each stage. */
export const liveStages: Readonly<Record<LivePhotoStage, (shown: Shown, on: LivePhotoTaps) => StageView>> = {
  idle: (_, on) => ({
    body: (
      <>
        <LiveSectionHeader title="添加素材">{kinds}</LiveSectionHeader>
        <LivePickerEntry onTap={on.pick} />
      </>
    ),
    steps: ['idle', 'idle', 'idle'],
    actions: [{ label: '开始制作', icon: <LiveRingIcon size={22} stroke={2} /> }],
    note: canBeSaved,
  }),

  picked: ({ items, active, playing }, on) => ({
    badge: {
      label: items.length > 1 ? `已选${items.length}个` : items[0]?.kind === 'video' ? '已选视频' : '已选图片',
    },
    body: (
      <>
        <LiveSectionHeader title="已选素材">
          <LiveCountActions count={items.length} onRepick={on.pick} />
        </LiveSectionHeader>
        <LiveMaterialSlots
          items={items}
          active={active}
          playing={playing}
          onSelect={on.select}
          onRemove={on.remove}
          onAdd={on.pick}
          onToggleVideo={on.toggleVideo}
        />
      </>
    ),
    steps: ['active', 'idle', 'idle'],
    actions: [{ label: '开始制作', icon: <LiveRingIcon size={22} stroke={2} />, onPressed: on.start }],
    note: canBeSaved,
  }),

  uploading: ({ uploaded }) => ({
    badge: { label: '上传中' },
    body: making(
      <LiveProgressBlock
        icon={icon(CloudUploadRounded, 34)}
        title="正在上传素材"
        subtitle={keepOpen}
        progress={uploaded}
      />,
    ),
    steps: ['active', 'idle', 'idle'],
    actions: [working('上传中...')],
    note: '素材上传后将自动开始生成',
  }),

  queued: () => ({
    badge: { label: '排队中', spinning: true },
    isLive: true,
    body: making(<LiveProgressBlock icon={icon(AccessTimeRounded, 34)} title="排队中" subtitle={soon} />),
    steps: ['doneMuted', 'active', 'idle'],
    actions: [working('排队中...')],
    note: keepOpen,
  }),

  generating: ({ generated }) => ({
    badge: { label: '生成中', spinning: true },
    isLive: true,
    body: making(
      <LiveProgressBlock
        icon={<LiveRingIcon size={30} stroke={2.6} />}
        title="正在生成 Live 动图"
        subtitle={soon}
        progress={generated}
      />,
    ),
    steps: ['doneMuted', 'active', 'idle'],
    actions: [working('生成中...')],
    note: keepOpen,
  }),

  ready: (_, on) => ({
    badge: { label: '生成完成' },
    isLive: true,
    body: (
      <LiveStatusBlock kind="ready" icon={icon(CheckRounded, 21)} title="制作完成" message="请在 30 分钟内保存到相册">
        <LiveRingIcon size={28} stroke={2} />
        实况已生成 · 等待保存
      </LiveStatusBlock>
    ),
    steps: ['done', 'done', 'idle'],
    actions: [{ label: '保存实况', icon: icon(DownloadRounded), onPressed: on.save }, moments(on.post)],
    note: '先保存实况，再去微信发布',
  }),

  saving: () => ({
    badge: { label: '保存中' },
    isLive: true,
    body: (
      <LiveStatusBlock
        kind="saving"
        icon={<LiveSpinnerRing size={34} stroke={3} track />}
        title="正在保存实况"
        message="请稍等，正在写入系统相册"
      >
        <LiveSpinnerRing size={24} stroke={2.4} track />
        保存中...
      </LiveStatusBlock>
    ),
    steps: ['done', 'done', 'active'],
    actions: [working('保存中...'), moments()],
    note: keepOpen,
  }),

  saved: (_, on) => ({
    badge: { label: '已保存' },
    isLive: true,
    body: (
      <LiveStatusBlock
        kind="saved"
        icon={icon(CheckRounded, 21)}
        title="已保存到相册"
        message="可前往系统相册查看"
        more={{ label: '再做一张', onTap: on.again }}
      >
        {icon(CheckCircleRounded, 26)}
        实况已保存
      </LiveStatusBlock>
    ),
    steps: ['done', 'done', 'done'],
    actions: [{ label: '已保存', look: 'saved', icon: icon(CheckRounded) }, moments(on.post)],
    note: '前往微信，选择刚保存的实况',
  }),

  failed: ({ error }, on) => ({
    badge: { label: '生成失败', error: true },
    isLive: true,
    body: (
      <>
        <LiveSectionHeader title="生成失败">{kinds}</LiveSectionHeader>
        <LiveErrorBlock message={error} onChange={on.pick} />
      </>
    ),
    steps: ['doneMuted', 'error', 'idle'],
    actions: [{ label: '重新制作', icon: icon(RefreshRounded), onPressed: on.start }],
    note: '当前素材已保留',
  }),

  expired: (_, on) => ({
    badge: { label: '已过期' },
    isLive: true,
    body: (
      <LiveStatusBlock
        kind="expired"
        icon={icon(AccessTimeRounded, 21)}
        title="结果已过期"
        message="重新生成后即可保存"
      >
        {icon(ImageRounded)}
        原素材已保留
      </LiveStatusBlock>
    ),
    steps: ['done', 'done', 'idle'],
    actions: [
      { label: '重新生成', icon: icon(RefreshRounded), onPressed: on.start },
      { label: '更换素材', look: 'quiet', icon: icon(ImageRounded, 22), onPressed: on.pick },
    ],
    note: '重新生成后，请及时保存',
  }),
}
