import { AuthSessionController } from '@/application/auth_session_controller'
import { QuickLoginButton, type QuickLoginProps } from './quick_login_button'

export function HuaweiLogin({ busy, signIn }: QuickLoginProps) {
  const start = () => signIn(() => AuthSessionController.loginWithHuawei(), '华为帐号登录成功')
  return (
    <QuickLoginButton label="华为帐号登录" waiting={busy} onTap={start}>
      <HuaweiLogo />
    </QuickLoginButton>
  )
}

function HuaweiLogo() {
  return (
    <svg width={44} height={44} viewBox="0 0 100 100" aria-hidden="true">
      <linearGradient id="huawei" x2="1" y2="1">
        <stop stopColor="#f25a3c" />
        <stop offset="1" stopColor="#e23a28" />
      </linearGradient>
      <rect x="4" y="4" width="92" height="92" rx="26" fill="url(#huawei)" />
      <path d="M65.6 34.9A19 19 0 0 1 34.4 34.9" fill="none" stroke="#fff" strokeWidth="5.5" strokeLinecap="round" />
      <text x="12" y="71" textLength="76" fontSize="17.5" fontWeight="700" fill="#fff">
        HUAWEI
      </text>
    </svg>
  )
}
