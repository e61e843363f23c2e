/*
 * Asks for consent to the user agreement and the privacy policy over a sketched home page.
 * Agreeing goes straight to `LegalConsentController`; refusing first opens `QuitDialog`, whose
 * answer decides whether the app ends. Both documents can be opened from here before choosing.
 */
import LogoutRounded from '@mui/icons-material/LogoutRounded'
import { LegalConsentController } from '@/application/legal_consent_controller'
import { ports } from '@/core/ports'
import { quitApplication } from '@/platform/quit_application'
import type { Shown } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { ConsentBackdrop } from './consent_backdrop'
import styles from './legal_consent_gate.module.css'

/** Stands in place of the shell until the user accepts the documents. */
export function LegalConsentGate() {
  const navigator = useNavigator()

  // `show` resolves with what the dialog was closed with. Anything but true leaves the gate
  // standing and records nothing.
  const decline = async () => {
    if (!(await navigator.show<boolean>((shown) => <QuitDialog {...shown} />))) return
    // Awaited before quitting, so that the app doesn't end while the controller is still at work.
    await LegalConsentController.decline()
    quitApplication()
  }

  // Agreeing only informs the controller. Nothing here takes the gate away, so whoever renders it
  // has to follow the controller's state.
  return (
    <main className={styles.gate}>
      <ConsentBackdrop />
      <div className={styles.card} id="legal-consent-dialog">
        <span className={styles.badge}>
          <SoftIconBox icon="privacy_tip_rounded" size={56} />
        </span>
        <h1>用户协议与隐私政策</h1>
        <p>欢迎使用Tessel！开始使用前，请阅读并同意以下条款：</p>
        <LegalLinkTile route="/legal/user-agreement" title="《用户协议》" subtitle="服务规则、使用规范与用户权利" />
        <LegalLinkTile route="/legal/privacy-policy" title="《隐私政策》" subtitle="我们收集哪些信息、如何使用与保护" />
        <p className={styles.note}>
          点击「同意」后，我们才会开始提供服务并处理必要信息；您可以随时在「我的 → 关于」中查看协议全文。
        </p>
        <div className={styles.choice}>
          <button type="button" id="legal-consent-decline" onClick={decline}>
            不同意
          </button>
          <button
            type="button"
            id="legal-consent-agree"
            className={styles.agree}
            onClick={() => LegalConsentController.accept()}
          >
            同意
          </button>
        </div>
      </div>
    </main>
  )
}

interface LegalLinkTileProps {
  route: string
  title: string
  subtitle: string
}

/**
 * Opening a document neither accepts nor declines anything. The route goes through `ports` instead
 * of the navigator used for the dialog, so it must be one that `openRoute` knows.
 */
function LegalLinkTile({ route, title, subtitle }: LegalLinkTileProps) {
  return (
    <button type="button" className={styles.tile} onClick={() => ports.openRoute(route)}>
      <ToolIcon name="description_rounded" size={24} />
      <span className={styles.text}>
        <strong>{title}</strong>
        <span>{subtitle}</span>
      </span>
      <ToolIcon name="chevron_right_rounded" size={20} />
    </button>
  )
}

/** A refusal ends the app, so it is asked about once more. */
function QuitDialog({ open, close }: Shown<boolean>) {
  // Dismissing the dialog counts as staying: it closes with false, just like the button for
  // reading again. Only the confirm button closes with true, which `decline` needs in order to go
  // on. The ids are fixed, so just one such dialog should be mounted at a time.
  return (
    <Dialog
      open={open}
      onClose={() => close(false)}
      id="legal-consent-quit-dialog"
      title={
        <>
          <LogoutRounded />
          确定退出Tessel？
        </>
      }
      actions={
        <>
          <Button id="legal-consent-reconsider" onClick={() => close(false)}>
            重新阅读
          </Button>
          <Button id="legal-consent-quit-confirm" variant="contained" onClick={() => close(true)}>
            退出应用
          </Button>
        </>
      }
    >
      <p>未同意《用户协议》与《隐私政策》，我们无法继续为您提供服务。您可以重新阅读后再做选择。</p>
    </Dialog>
  )
}
