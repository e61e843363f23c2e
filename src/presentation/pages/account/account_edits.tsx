import AlternateEmailRounded from '@mui/icons-material/AlternateEmailRounded'
import BadgeRounded from '@mui/icons-material/BadgeRounded'
import LockOutlineRounded from '@mui/icons-material/LockOutlineRounded'
import MailOutlineRounded from '@mui/icons-material/MailOutlineRounded'
import PhoneIphoneRounded from '@mui/icons-material/PhoneIphoneRounded'
import PinRounded from '@mui/icons-material/PinRounded'
import { type ComponentProps, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { phoneDigits } from '@/core/phone_number'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { Shown } from '@/presentation/routing/navigator'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { IconField } from '@/presentation/widgets/fields/icon_field'
import { AccountSheet } from './account_sheet'
import { codeSent } from './code_sent'
import { failureOf } from './failure_of'

/** What the sheets for one line of the profile say and do. */
export const nameEdits = {
  nickname: {
    title: '修改昵称',
    help: undefined,
    hint: '新昵称',
    icon: BadgeRounded,
    autoComplete: 'nickname',
    save: (text: string) => AuthSessionController.updateNickname(text),
  },
  username: {
    title: '修改用户名',
    help: '修改后旧用户名立即失效，请牢记新用户名。',
    hint: '新用户名',
    icon: AlternateEmailRounded,
    autoComplete: 'username',
    save: (text: string) => AuthSessionController.updateUsername(text),
  },
}

interface NameSheetProps extends Shown<string> {
  edit: (typeof nameEdits)[keyof typeof nameEdits]
  current: string
}

/** Closes with the new text, trimmed. */
export function NameSheet({ edit, current, open, close }: NameSheetProps) {
  const [text, setText] = useState(current)
  return (
    <AccountSheet
      open={open}
      onClose={close}
      title={edit.title}
      help={edit.help}
      submitLabel="保存修改"
      onSubmit={() => close(text.trim())}
    >
      <IconField
        icon={edit.icon}
        hint={edit.hint}
        value={text}
        onChange={setText}
        autoComplete={edit.autoComplete}
        autoFocus
        required
      />
    </AccountSheet>
  )
}

/** The two ways to reach the user that a code confirms. */
export const contactEdits = {
  phone: {
    title: '绑定或更换手机号',
    doneText: '手机号更新成功',
    field: { icon: PhoneIphoneRounded, hint: '新手机号', type: 'tel', autoComplete: 'tel' },
    sendCode: (phone: string) => AuthSessionController.sendSmsCode(phoneDigits(phone)),
    save: ({ contact, code }: Contact) => AuthSessionController.updatePhone(phoneDigits(contact), code),
  },
  email: {
    title: '绑定邮箱',
    doneText: '邮箱更新成功',
    field: { icon: MailOutlineRounded, hint: '邮箱地址', inputMode: 'email', autoComplete: 'email' },
    sendCode: (email: string) => AuthSessionController.sendEmailCode(email),
    save: ({ contact, code }: Contact) => AuthSessionController.updateEmail(contact, code),
  },
} as const

export interface Contact {
  readonly contact: string
  readonly code: string
}

interface ContactSheetProps extends Shown<Contact> {
  edit: (typeof contactEdits)[keyof typeof contactEdits]
  entered?: Contact
}

export function ContactSheet({ edit, entered, open, close }: ContactSheetProps) {
  const isShown = useIsShown()
  const [contact, setContact] = useState(entered?.contact ?? '')
  const [code, setCode] = useState(entered?.code ?? '')
  const [sending, setSending] = useState(false)

  const sendCode = async () => {
    if (sending || contact.trim() === '') return
    setSending(true)
    const failure = await failureOf(edit.sendCode(contact.trim()))
    // At the top, clear of the field that waits for the code.
    showTopNotice(failure ?? codeSent(), failure ? 'error' : 'info')
    if (isShown()) setSending(false)
  }

  return (
    <AccountSheet
      open={open}
      onClose={close}
      title={edit.title}
      help="验证码只用于本次身份验证，不会公开显示。"
      submitLabel="确认绑定"
      onSubmit={() => close({ contact: contact.trim(), code: code.trim() })}
    >
      <IconField {...edit.field} value={contact} onChange={setContact} autoFocus required />
      <IconField
        icon={PinRounded}
        hint="验证码"
        value={code}
        onChange={setCode}
        inputMode="numeric"
        autoComplete="one-time-code"
        required
        action={{ label: sending ? '发送中…' : '获取验证码', onTap: sendCode }}
      />
    </AccountSheet>
  )
}

export interface NewPassword {
  readonly current: string
  readonly next: string
  readonly repeated: string
}

const noPassword: NewPassword = { current: '', next: '', repeated: '' }

export function PasswordSheet({ entered = noPassword, open, close }: Shown<NewPassword> & { entered?: NewPassword }) {
  const [passwords, setPasswords] = useState(entered)
  const field = (name: keyof NewPassword, hint: string): ComponentProps<typeof IconField> => ({
    icon: LockOutlineRounded,
    hint,
    type: 'password',
    autoComplete: name === 'current' ? 'current-password' : 'new-password',
    value: passwords[name],
    onChange: (text) => setPasswords({ ...passwords, [name]: text }),
  })
  return (
    <AccountSheet
      open={open}
      onClose={close}
      title="修改密码"
      help="修改后请使用新密码登录。手机号登录首次设置时，当前密码可以留空。"
      submitLabel="确认修改"
      onSubmit={() => close(passwords)}
    >
      <IconField {...field('current', '当前密码')} autoFocus />
      <IconField {...field('next', '新密码')} required />
      <IconField {...field('repeated', '再次输入新密码')} required />
    </AccountSheet>
  )
}
