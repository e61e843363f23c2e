import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { type RememberedLogin, readRememberedLogin, rememberLogin } from '@/application/sign_in/remembered_login'
import { phoneDigits } from '@/core/phone_number'
import * as AppHaptics from '@/platform/app_haptics'
import { Button } from '@/presentation/widgets/basics/button'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { IconField } from '@/presentation/widgets/fields/icon_field'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { AuthAgreementRow } from './auth_agreement_row'
import styles from './auth_form.module.css'
import { type AuthInputs, type AuthMethod, authMethods, noInputs, type Problem, phoneProblem } from './auth_methods'
import type { Agreement } from './use_agreement'
import type { SignIn } from './use_sign_in'
import { useSmsCode } from './use_sms_code'

interface AuthFormProps {
  methods: readonly [AuthMethod, ...AuthMethod[]]
  submitLabel: string
  agreement: Agreement
  busy: boolean
  signIn: SignIn
}

/** Signs in, or registers, with what the user types. */
export function AuthForm({ methods, submitLabel, agreement, busy, signIn }: AuthFormProps) {
  const form = useRef<HTMLFormElement>(null)
  const [method, setMethod] = useState(methods[0])
  const [inputs, setInputs] = useState<AuthInputs>(noInputs)
  const [remember, setRemember] = useState(true)
  const smsCode = useSmsCode()
  const canRemember = methods.includes('password')

  const fillIn = useEffectEvent((login: RememberedLogin) => {
    // Whoever types already goes on.
    if (inputs !== noInputs) return
    setInputs({ ...noInputs, account: login.username, password: login.password })
    setRemember(login.username !== '')
    if (login.username !== '') setMethod('password')
  })
  useEffect(() => {
    if (canRemember) readRememberedLogin().then((login) => login && fillIn(login))
  }, [canRemember])

  const complain = ({ text, field }: Problem) => {
    showTopNotice(text, 'error')
    form.current?.querySelector<HTMLElement>(`[name=${field}]`)?.focus()
  }

  const sendCode = () => {
    const problem = phoneProblem(inputs)
    if (problem) complain(problem)
    else smsCode.send(phoneDigits(inputs.phone))
  }

  const submit = (event: FormEvent) => {
    event.preventDefault()
    if (!agreement.check()) return
    const problem = authMethods[method].problem(inputs)
    if (problem) return complain(problem)
    signIn(async () => {
      const said = await authMethods[method].signIn(inputs)
      if (method === 'password') keepLogin(remember ? inputs : undefined)
      return said
    }, `${submitLabel}成功`)
  }

  const changeRemember = (checked: boolean) => {
    setRemember(checked)
    if (!checked) keepLogin(undefined)
  }

  const field = (name: keyof AuthInputs) => ({
    name,
    value: inputs[name],
    onChange: (text: string) => setInputs((now) => ({ ...now, [name]: text })),
  })

  return (
    <SoftPanel className={styles.panel}>
      <form ref={form} className={styles.form} noValidate onSubmit={submit}>
        <div className={styles.methods}>
          {methods.map((name) => (
            <AuthModeTab
              key={name}
              label={authMethods[name].label}
              selected={name === method}
              onTap={() => setMethod(name)}
            />
          ))}
        </div>
        {method === 'sms' ? (
          <div key="sms" className={styles.fields}>
            <IconField
              {...field('phone')}
              icon="phone_android_rounded"
              hint="请输入手机号"
              type="tel"
              autoComplete="tel-national"
            />
            <IconField
              {...field('code')}
              icon="verified_user_rounded"
              hint="请输入验证码"
              inputMode="numeric"
              autoComplete="one-time-code"
              action={{ label: smsCode.label, onTap: sendCode }}
            />
          </div>
        ) : (
          <div key="account" className={styles.fields}>
            <IconField {...field('account')} icon="person_rounded" hint="请输入账号/手机号" autoComplete="username" />
            <IconField
              {...field('password')}
              icon="lock_rounded"
              hint={method === 'register' ? '设置登录密码' : '请输入密码'}
              type="password"
              autoComplete={method === 'register' ? 'new-password' : 'current-password'}
            />
            {method === 'register' && (
              <IconField {...field('nickname')} icon="badge_rounded" hint="昵称（选填）" autoComplete="nickname" />
            )}
          </div>
        )}
        <p className={styles.note}>{authMethods[method].note}</p>
        <Button type="submit" variant="contained" className={styles.submit} disabled={busy}>
          {busy ? '处理中…' : submitLabel}
        </Button>
        <AuthAgreementRow agreement={agreement} busy={busy} />
        {method === 'password' && (
          <label className={styles.remember}>
            <input type="checkbox" checked={remember} onChange={(event) => changeRemember(event.target.checked)} />
            记住账号密码（仅保存在当前设备）
          </label>
        )}
      </form>
    </SoftPanel>
  )
}

/** Nobody waits for it: whoever has signed in goes on, also when this device can't store anything. */
function keepLogin(inputs: AuthInputs | undefined): void {
  const { userId } = AuthSessionController
  const login = inputs && { username: inputs.account.trim(), password: inputs.password, userId }
  rememberLogin(login).catch((error) => console.debug('[auth] 记住账号密码失败：', error))
}

function AuthModeTab({ label, selected, onTap }: { label: string; selected: boolean; onTap: () => void }) {
  const choose = () => {
    AppHaptics.select()
    onTap()
  }
  return (
    <button type="button" className={styles.method} aria-pressed={selected} onClick={choose}>
      {label}
    </button>
  )
}
