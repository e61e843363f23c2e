import { useEffect, useEffectEvent, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { WechatAppLoginController, WechatOpenSdkLauncher } from '@/application/sign_in/wechat_login'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { QuickLoginButton, QuickLoginHint, type QuickLoginProps } from './quick_login_button'

const hints = {
  app: '已拉起微信，点「允许」后自动回到本应用',
  miniProgram: '已拉起微信，在小程序内完成手机号授权后切回本应用',
}

export function WechatLogin({ agreement, signIn }: QuickLoginProps) {
  const [controller] = useState(() => new WechatAppLoginController(new WechatOpenSdkLauncher()))
  const [waitingFor, setWaitingFor] = useState<keyof typeof hints>()

  const confirmed = (token: string) => {
    setWaitingFor(undefined)
    signIn(() => AuthSessionController.loginWithUnifiedToken(token), '微信登录成功')
  }
  const failed = (message: string) => {
    setWaitingFor(undefined)
    showTopNotice(message, 'error')
  }

  const resume = useEffectEvent(async () => {
    if (await controller.resumePendingLogin(confirmed, failed)) setWaitingFor('miniProgram')
  })
  useEffect(() => {
    resume()
    // Back from WeChat the user need not wait for the next poll.
    const returned = () => document.visibilityState === 'visible' && controller.pollNow()
    document.addEventListener('visibilitychange', returned)
    return () => {
      document.removeEventListener('visibilitychange', returned)
      controller.dispose()
    }
  }, [controller])

  const start = () => {
    if (!agreement.check()) return
    setWaitingFor('app')
    controller.startAppAuth(confirmed, failed)
  }

  return (
    <>
      <QuickLoginButton
        label={waitingFor ? '等待微信确认…' : '微信快捷登录'}
        waiting={waitingFor !== undefined}
        onTap={start}
        color="#07c160"
      >
        <svg width={30} height={30} viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
          <path d={speechBubbles} />
        </svg>
      </QuickLoginButton>
      {waitingFor && <QuickLoginHint>{hints[waitingFor]}</QuickLoginHint>}
    </>
  )
}

/** A large bubble with two eyes, and a smaller one before it. */
const speechBubbles =
  'M9 3.5C4.9 3.5 1.5 6.2 1.5 9.6c0 1.9 1.1 3.6 2.8 4.7l-.7 2.2 2.6-1.3c.8.2 1.6.4 2.4.4-.1-.4-.2-.9-.2-1.3 0-3.3 3.2-5.9 7.1-5.9h.5C15.3 5.6 12.4 3.5 9 3.5ZM6.5 6.7a1 1 0 1 1 0 2 1 1 0 0 1 0-2Zm5 0a1 1 0 1 1 0 2 1 1 0 0 1 0-2ZM22.5 14.3c0-2.8-2.8-5.1-6.2-5.1s-6.2 2.3-6.2 5.1 2.8 5.1 6.2 5.1c.7 0 1.4-.1 2-.3l2.1 1.1-.6-1.8c1.6-1 2.7-2.4 2.7-4.1Zm-8.3-2.3a.8.8 0 1 1 0 1.6.8.8 0 0 1 0-1.6Zm4.2 0a.8.8 0 1 1 0 1.6.8.8 0 0 1 0-1.6Z'
