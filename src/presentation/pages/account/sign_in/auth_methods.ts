import { AuthSessionController } from '@/application/auth_session_controller'
import { phoneDigits } from '@/core/phone_number'

export const noInputs = { phone: '', code: '', account: '', password: '', nickname: '' }
export type AuthInputs = Readonly<typeof noInputs>

/** What is missing, and the field that it is about. */
export interface Problem {
  readonly text: string
  readonly field: string
}

interface Method {
  readonly label: string
  readonly note: string
  readonly problem: (inputs: AuthInputs) => Problem | undefined
  /** May end with a text that the user should see. */
  readonly signIn: (inputs: AuthInputs) => Promise<unknown>
}

export type AuthMethod = 'sms' | 'password' | 'register'

export const authMethods: Readonly<Record<AuthMethod, Method>> = {
  sms: {
    label: '手机号登录',
    note: '新手机号将自动注册',
    problem: (inputs) => phoneProblem(inputs) ?? missing(inputs.code.trim(), 'code', '请输入验证码'),
    signIn: ({ phone, code }) => AuthSessionController.loginWithSms(phoneDigits(phone), code.trim()),
  },
  password: {
    label: '账号密码',
    note: '新账号将自动创建',
    problem: accountProblem,
    signIn: async ({ account, password }) => {
      const name = account.trim()
      const who = await AuthSessionController.loginWithPassword(name, password)
      // Whoever mistyped the name would look for what is in the other account.
      if (who === 'new') return `已创建新账号“${name}”`
    },
  },
  register: {
    label: '手机号注册',
    note: '注册后自动登录并同步',
    problem: accountProblem,
    signIn: ({ account, password, nickname }) =>
      AuthSessionController.registerWithPassword(account.trim(), password, nickname),
  },
}

export function phoneProblem({ phone }: AuthInputs): Problem | undefined {
  return /^1\d{10}$/.test(phoneDigits(phone)) ? undefined : { text: '请输入正确的 11 位手机号', field: 'phone' }
}

function accountProblem({ account, password }: AuthInputs): Problem | undefined {
  const text = '请输入账号和密码'
  return missing(account.trim(), 'account', text) ?? missing(password, 'password', text)
}

function missing(value: string, field: string, text: string): Problem | undefined {
  return value === '' ? { text, field } : undefined
}
