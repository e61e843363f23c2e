import AppsRounded from '@mui/icons-material/AppsRounded'
import ArticleRounded from '@mui/icons-material/ArticleRounded'
import PrivacyTipRounded from '@mui/icons-material/PrivacyTipRounded'
import StarOutlineRounded from '@mui/icons-material/StarOutlineRounded'
import SystemUpdateRounded from '@mui/icons-material/SystemUpdateRounded'
import * as AppUpdateService from '@/application/app_update_service'
import { appVersion } from '@/core/env/app_version'
import { failureText } from '@/core/errors'
import { ports } from '@/core/ports'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { Shown } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { Phrases } from '../phrases'
import styles from './about_page.module.css'
import { showAppUpdateDialog } from './app_update_dialog'

const version = `V${appVersion}`

const features: readonly { icon: ToolIconName; title: string; subtitle: string }[] = [
  { icon: 'download_done_rounded', title: '无需安装', subtitle: '轻量免安装' },
  { icon: 'bolt_rounded', title: '即开即用', subtitle: '简单高效' },
  { icon: 'sync_rounded', title: '持续更新', subtitle: '保持进化' },
]

/** What this app is, its terms, and whether there is a newer version. */
export function AboutPage() {
  const navigator = useNavigator()
  const isShown = useIsShown()

  const checkUpdate = async (): Promise<void> => {
    showTopNotice('正在检查更新…')
    try {
      const update = await AppUpdateService.check()
      if (!isShown()) return
      if (update.hasUpdate) await showAppUpdateDialog(navigator, update)
      else showTopNotice(`当前已是最新版本 ${version}`)
    } catch (error) {
      if (!isShown()) return
      const again = await confirm(navigator, { title: '检查更新失败', text: failureText(error), yes: '重试' })
      if (again) checkUpdate()
    }
  }

  return (
    <SubPageScaffold title="关于我们" centeredTitle>
      <div className={styles.sections}>
        <SoftPanel className={styles.product}>
          <img src="assets/images/logo_tessel.avif" alt="" />
          <div>
            <p className={styles.name}>Tessel</p>
            <p className={styles.slogan}>
              <Phrases text="Tessel 小工具，日常够用" />
            </p>
          </div>
        </SoftPanel>

        <SoftPanel className={styles.features}>
          {features.map(({ icon, title, subtitle }) => (
            <div key={title} className={styles.feature}>
              <SoftIconBox icon={icon} color="#ff6a2a" size={42} />
              <p className={styles.featureTitle}>{title}</p>
              <p className={styles.featureSubtitle}>{subtitle}</p>
            </div>
          ))}
        </SoftPanel>

        <RowPanel>
          <InfoRow
            icon={AppsRounded}
            label="功能介绍"
            onTap={() => navigator.show((shown) => <Introduction {...shown} />)}
          />
          <InfoRow icon={ArticleRounded} label="用户协议" onTap={() => ports.openRoute('/legal/user-agreement')} />
          <InfoRow icon={PrivacyTipRounded} label="隐私政策" onTap={() => ports.openRoute('/legal/privacy-policy')} />
          <InfoRow icon={SystemUpdateRounded} label="检查更新" value={version} onTap={checkUpdate} />
          <InfoRow icon={StarOutlineRounded} label="评分支持" onTap={() => ports.openRoute('/profile/feedback')} />
        </RowPanel>

        <div className={styles.banner}>
          <div>
            <p className={styles.bannerTitle}>
              <Phrases text="让工具更轻、更好用" />
            </p>
            <p className={styles.slogan}>
              <Phrases text="专注实用，回归工具本质" />
            </p>
          </div>
          <img src="assets/illustrations/profile_medal.avif" alt="" width={78} height={78} />
        </div>

        <p className={styles.footer}>{new Date().getFullYear()} Tessel</p>
      </div>
    </SubPageScaffold>
  )
}

interface InfoRowProps {
  icon: IconSource
  label: string
  value?: string
  onTap: () => void
}

function InfoRow({ icon, label, value, onTap }: InfoRowProps) {
  return (
    <button type="button" className={styles.row} onClick={onTap}>
      <Icon icon={icon} size={20} />
      <span className={styles.label}>{label}</span>
      <span className={styles.value}>{value}</span>
      <ToolIcon name="chevron_right_rounded" size={20} />
    </button>
  )
}

function Introduction({ open, close }: Shown<void>) {
  return (
    <Dialog
      open={open}
      onClose={() => close()}
      title="功能介绍"
      actions={
        <Button variant="contained" onClick={() => close()}>
          我知道了
        </Button>
      }
    >
      <p className={styles.introduction}>
        Tessel汇集生活、学习、办公、开发与创作工具。多数工具可直接使用；登录后可同步收藏、设置、使用记录和反馈工单。
      </p>
    </Dialog>
  )
}
