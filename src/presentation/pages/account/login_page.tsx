/*
 * Sets up the shared `AuthPage` for signing in, by text message or password, and for registering.
 * Each page replaces itself with the other instead of being pushed on top, so switching back and
 * forth piles up no pages.
 */
import { useNavigator } from '@/presentation/routing/page_stack'
import { AuthPage } from './sign_in/auth_page'

/** Closes once the user has signed in; who opened it then reads the session. */
export function LoginPage() {
  const navigator = useNavigator()
  return (
    <AuthPage
      title="欢迎回来"
      subtitle="登录后同步收藏与使用记录"
      methods={['sms', 'password']}
      submitLabel="登录"
      otherPrompt="还没有账号？"
      otherLabel="去注册"
      openOther={() => navigator.replace(<RegisterPage />, '/auth/register')}
    />
  )
}

export function RegisterPage() {
  const navigator = useNavigator()
  return (
    <AuthPage
      title="创建账号"
      subtitle="开启收藏、备份与跨设备同步"
      methods={['register']}
      submitLabel="注册"
      otherPrompt="已有账号？"
      otherLabel="去登录"
      openOther={() => navigator.replace(<LoginPage />, '/auth/login')}
    />
  )
}
