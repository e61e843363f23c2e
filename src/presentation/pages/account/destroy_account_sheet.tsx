/*
 * Asks for the password and a typed confirmation, and closes with both as a `DestroyConfirmation`.
 * Nothing is deleted here, nor are the words compared with `destroyWords`; both are up to whoever
 * opened the sheet.
 */
import LockOutlineRounded from '@mui/icons-material/LockOutlineRounded'
import WarningAmberRounded from '@mui/icons-material/WarningAmberRounded'
import { useState } from 'react'
import type { Shown } from '@/presentation/routing/navigator'
import { IconField } from '@/presentation/widgets/fields/icon_field'
import { AccountSheet } from './account_sheet'
import styles from './destroy_account_sheet.module.css'

/** What the user has to type before the account is deleted. */
export const destroyWords = '注销账号'

export interface DestroyConfirmation {
  readonly password: string
  readonly words: string
}

/**
 * `entered` fills the fields from an earlier attempt. It is read as initial state, so changing it
 * while the sheet is mounted has no effect.
 */
interface DestroyAccountSheetProps extends Shown<DestroyConfirmation> {
  entered?: DestroyConfirmation
}

/**
 * Spaces around the confirmation words are cut off on submit, but the password goes out exactly as
 * typed, since spaces may belong to it.
 */
export function DestroyAccountSheet({ entered, open, close }: DestroyAccountSheetProps) {
  const [password, setPassword] = useState(entered?.password ?? '')
  const [words, setWords] = useState(entered?.words ?? '')
  return (
    <AccountSheet
      open={open}
      onClose={close}
      title="永久注销账号"
      help="这是不可恢复的操作。统一账号将失效，Tessel收藏、设置、使用记录和工单会立即删除。"
      submitLabel="永久注销"
      severe
      onSubmit={() => close({ password, words: words.trim() })}
    >
      <p className={styles.warning}>
        <WarningAmberRounded />
        如果只是暂时不用，请选择退出登录。注销后不能撤销，也无法找回数据。这台设备上的账本、待办、习惯等记录也会一起删除。
      </p>
      <IconField
        icon={LockOutlineRounded}
        hint="登录密码"
        type="password"
        autoComplete="current-password"
        value={password}
        onChange={setPassword}
        required
      />
      <IconField icon="edit_rounded" hint={`输入“${destroyWords}”确认`} value={words} onChange={setWords} required />
    </AccountSheet>
  )
}
