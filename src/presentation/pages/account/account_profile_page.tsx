import AlternateEmailRounded from '@mui/icons-material/AlternateEmailRounded'
import BadgeRounded from '@mui/icons-material/BadgeRounded'
import CloudSyncRounded from '@mui/icons-material/CloudSyncRounded'
import DeleteForeverRounded from '@mui/icons-material/DeleteForeverRounded'
import DevicesRounded from '@mui/icons-material/DevicesRounded'
import LockOutlineRounded from '@mui/icons-material/LockOutlineRounded'
import LogoutRounded from '@mui/icons-material/LogoutRounded'
import MailOutlineRounded from '@mui/icons-material/MailOutlineRounded'
import PhoneIphoneRounded from '@mui/icons-material/PhoneIphoneRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { type ReactNode, useEffect, useEffectEvent } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { Shown } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import {
  type Contact,
  ContactSheet,
  contactEdits,
  NameSheet,
  type NewPassword,
  nameEdits,
  PasswordSheet,
} from './account_edits'
import styles from './account_profile_page.module.css'
import { AccountRow, AccountSection } from './account_section'
import { maskEmail, maskPhone } from './contact_masks'
import { DestroyAccountSheet, type DestroyConfirmation, destroyWords } from './destroy_account_sheet'
import { failureOf } from './failure_of'
import { ProfileCard } from './profile_card'
import { SignedInOnly } from './signed_in_only'
import { useAccountAction } from './use_account_action'

const shortestPassword = 8

/** The signed-in user's account: who they are, how they sign in, and the ways out. */
export function AccountProfilePage() {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const { displayName = 'Tessel用户', username, phone, email } = useNotifier(AuthSessionController)
  const { status } = useNotifier(CloudSyncController)
  const { busy, run } = useAccountAction()

  const refresh = async () => {
    const failure = await failureOf(AuthSessionController.refreshProfile())
    if (failure && isShown()) ports.showNotice(failure, { kind: 'error' })
  }
  const refreshFirst = useEffectEvent(refresh)
  useEffect(() => {
    refreshFirst()
  }, [])

  /** Brings the sheet back with what was entered until that is taken or the user closes it. */
  const ask = async <Entry,>(
    sheet: (shown: Shown<Entry> & { entered?: Entry }) => ReactNode,
    take: (entry: Entry) => boolean | Promise<boolean>,
  ) => {
    let entered: Entry | undefined
    do {
      const before = entered
      entered = await navigator.show<Entry>((shown) => sheet({ ...shown, entered: before }))
    } while (entered !== undefined && !(await take(entered)) && isShown() && AuthSessionController.loggedIn)
  }

  const editName = (edit: (typeof nameEdits)[keyof typeof nameEdits], current: string) =>
    ask<string>(
      ({ entered = current, ...shown }) => <NameSheet edit={edit} current={entered} {...shown} />,
      (text) => text === '' || run(() => edit.save(text), `${edit.title}成功`),
    )

  const editContact = (edit: (typeof contactEdits)[keyof typeof contactEdits]) =>
    ask<Contact>(
      (shown) => <ContactSheet edit={edit} {...shown} />,
      (entered) => !entered.contact || !entered.code || run(() => edit.save(entered), edit.doneText),
    )

  const changePassword = () =>
    ask<NewPassword>(
      (shown) => <PasswordSheet {...shown} />,
      ({ current, next, repeated }) => {
        if (next.length >= shortestPassword && next === repeated) {
          return run(() => AuthSessionController.updatePassword(current, next, repeated), '密码修改成功')
        }
        showTopNotice('请填写至少 8 位且两次一致的新密码', 'error')
        return false
      },
    )

  const destroy = async () => {
    await ask<DestroyConfirmation>(
      (shown) => <DestroyAccountSheet {...shown} />,
      ({ password, words }) => {
        if (words === destroyWords) {
          return password === '' || run(() => AuthSessionController.destroyAccount(password), '账号已注销')
        }
        if (words) showTopNotice(`请输入完整的“${destroyWords}”四个字`, 'error')
        return words === ''
      },
    )
    if (isShown() && !AuthSessionController.loggedIn) navigator.popToHome()
  }

  const signOut = () => {
    AuthSessionController.signOut()
    navigator.popToHome()
  }

  return (
    <SignedInOnly title="账号资料">
      <SubPageScaffold
        title="账号资料"
        centeredTitle
        action={{ icon: RefreshRounded, label: '刷新资料', enabled: !busy, onTap: refresh }}
      >
        <ProfileCard busy={busy} run={run} />

        <AccountSection title="个人资料">
          <AccountRow
            icon={BadgeRounded}
            title="昵称"
            value={displayName}
            onTap={() => editName(nameEdits.nickname, displayName)}
          />
          <AccountRow
            icon={AlternateEmailRounded}
            title="登录用户名"
            value={username ?? '未设置'}
            onTap={() => editName(nameEdits.username, username ?? '')}
          />
        </AccountSection>

        <AccountSection title="账号与安全">
          <AccountRow
            icon={PhoneIphoneRounded}
            title="手机号"
            value={maskPhone(phone)}
            onTap={() => editContact(contactEdits.phone)}
          />
          <AccountRow
            icon={MailOutlineRounded}
            title="邮箱"
            value={maskEmail(email)}
            onTap={() => editContact(contactEdits.email)}
          />
          <AccountRow icon={LockOutlineRounded} title="登录密码" value="修改或设置" onTap={changePassword} />
          <AccountRow icon={DeleteForeverRounded} title="注销账号" value="永久删除，不可恢复" onTap={destroy} severe />
        </AccountSection>

        <AccountSection title="云同步与隐私">
          <AccountRow
            icon={CloudSyncRounded}
            title="云同步设置"
            value={status}
            onTap={() => ports.openRoute('/profile/account/sync')}
          />
          <AccountRow
            icon={DevicesRounded}
            title="登录设备"
            value="查看当前账号使用过的设备"
            onTap={() => ports.openRoute('/profile/account/devices')}
          />
        </AccountSection>

        <button type="button" className={styles.signOut} disabled={busy} onClick={signOut}>
          <LogoutRounded />
          退出登录
        </button>
        <p className={styles.signOutNote}>仅退出当前登录，保留账号和云端数据</p>
        {busy && <Spinner className={styles.progress} size={28} label="正在处理" />}
      </SubPageScaffold>
    </SignedInOnly>
  )
}
