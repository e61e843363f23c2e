import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import MoreVertRounded from '@mui/icons-material/MoreVertRounded'
import StarOutlineRounded from '@mui/icons-material/StarOutlineRounded'
import StarRounded from '@mui/icons-material/StarRounded'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import type { ToolItem } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'
import { useNavigator } from '@/presentation/routing/page_stack'
import { IconButton } from '@/presentation/widgets/basics/button'
import { RatingSheet } from './rating_sheet'
import styles from './tool_actions.module.css'

interface ToolAppBarActionsProps {
  tool: ToolItem
  /** The theme's ink when not given. */
  color?: string
}

/** The favourite and "more" buttons of pages that have a top bar of their own. */
export function ToolAppBarActions({ tool, color }: ToolAppBarActionsProps) {
  return (
    <div className={styles.actions} style={{ color }}>
      <ToolFavoriteButton tool={tool} iconSize={21} />
      <ToolMoreButton tool={tool} />
    </div>
  )
}

export function ToolFavoriteButton({ tool, iconSize }: { tool: ToolItem; iconSize: number }) {
  const marked = useNotifier(FavoriteToolsController).contains(tool.id)
  const Star = marked ? StarRounded : StarOutlineRounded
  const label = marked ? '取消收藏' : '收藏'

  const toggle = async () => {
    const { account } = CloudSyncController
    if (!(await ensureToolActionLogin('收藏'))) return
    // The star that was tapped was another user's: it takes none from the one who has signed in.
    if (marked && CloudSyncController.account !== account) return
    AppHaptics.select()
    // Signing in may have brought this very favourite from the cloud.
    const isUndecided = FavoriteToolsController.contains(tool.id) === marked
    const added = isUndecided ? await FavoriteToolsController.toggle(tool.id) : !marked
    AppHaptics.success()
    ports.showNotice(added ? `已收藏“${tool.title}”` : '已取消收藏', { milliseconds: 1100 })
  }

  return (
    <IconButton aria-label={label} title={label} data-testid={`tool-favorite-${tool.id}`} onClick={toggle}>
      <Star style={{ fontSize: iconSize, color: marked ? 'var(--accent)' : undefined }} />
    </IconButton>
  )
}

/** Opens the rating sheet. */
export function ToolMoreButton({ tool, premium = false }: { tool: ToolItem; premium?: boolean }) {
  const navigator = useNavigator()
  const Dots = premium ? MoreHorizRounded : MoreVertRounded

  const rate = async () => {
    AppHaptics.select()
    if (!(await ensureToolActionLogin('评分'))) return
    await navigator.show((shown) => <RatingSheet tool={tool} {...shown} />)
  }

  return (
    <IconButton aria-label="更多" title="更多" data-testid={`tool-more-${tool.id}`} onClick={rate}>
      <Dots style={{ fontSize: premium ? 20 : 21 }} />
    </IconButton>
  )
}

function ensureToolActionLogin(action: string): Promise<boolean> {
  return AuthSessionController.ensureLoginForAction(`登录后才能${action}，数据会自动同步到云端`)
}
