import { useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { loginWithQqSdk } from '@/application/qq_login'
import { failureText, UnsupportedError } from '@/core/errors'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { showTopNotice } from '@/presentation/widgets/top_notice'
import { notAgreed } from './auth_methods'
import styles from './quick_login.module.css'
import { QuickLoginButton, QuickLoginHint, type QuickLoginProps } from './quick_login_button'

export function QqLogin({ agreed, signIn }: QuickLoginProps) {
  const isShown = useIsShown()
  const [waiting, setWaiting] = useState(false)

  const start = async () => {
    if (!agreed) return showTopNotice(notAgreed.text, 'error')
    setWaiting(true)
    const outcome = await authorize().catch((error) => ({ failure: explain(error) }))
    if (!isShown()) return
    setWaiting(false)
    if (typeof outcome !== 'string') return showTopNotice(outcome.failure, 'error')
    signIn(() => AuthSessionController.loginWithUnifiedToken(outcome), 'QQ 登录成功')
  }

  return (
    <>
      <QuickLoginButton
        label={waiting ? '等待 QQ 授权…' : 'QQ 快捷登录'}
        waiting={waiting}
        onTap={start}
        color="#12b7f5"
      >
        <span className={styles.letters}>QQ</span>
      </QuickLoginButton>
      {waiting && <QuickLoginHint>正在等待 QQ 授权完成，完成授权后会自动登录</QuickLoginHint>}
    </>
  )
}

/** The unified access token for a user whom QQ knows. */
async function authorize(): Promise<string> {
  const { accessToken, openid } = await loginWithQqSdk()
  const reply = await TesselBackendApi.qqAppLogin(accessToken, openid)
  if (!reply.unified_access_token) throw new Error('没有登录凭证')
  return String(reply.unified_access_token)
}

function explain(error: unknown): string {
  if (error instanceof TesselBackendApiException) return error.detail
  console.debug(`[qq-login] SDK 授权失败：${failureText(error)}`)
  if (error instanceof UnsupportedError) return '当前平台暂不支持 QQ 登录，请使用手机号登录'
  return error instanceof Error && error.name === 'TimeoutError' ? 'QQ 授权超时，请重试' : 'QQ 授权未完成，请重试'
}
