import { useEffect, useState } from 'react'
import * as HuaweiLoginService from '@/application/sign_in/huawei_login_service'
import { isQqLoginConfigured } from '@/core/env/build_settings'
import { isHarmonyOsPlatform } from '@/core/env/runtime_platform'
import { AuthBenefits } from './auth_benefits'
import { HuaweiLogin } from './huawei_login'
import { QqLogin } from './qq_login'
import styles from './quick_login.module.css'
import type { QuickLoginProps } from './quick_login_button'
import { WechatLogin } from './wechat_login'

/** Sign-in through another account, as far as this device and this build offer it. */
export function QuickLogin(props: QuickLoginProps) {
  const isHarmony = isHarmonyOsPlatform()
  const hasHuawei = useHuaweiLogin(isHarmony)
  const hasQq = isQqLoginConfigured()
  if (isHarmony && !hasHuawei && !hasQq) return <AuthBenefits />
  return (
    <section>
      <h2 className={styles.title}>其他登录方式</h2>
      <div className={styles.buttons}>
        {!isHarmony && <WechatLogin {...props} />}
        {hasQq && <QqLogin {...props} />}
        {hasHuawei && <HuaweiLogin {...props} />}
      </div>
    </section>
  )
}

function useHuaweiLogin(isHarmony: boolean): boolean {
  const [available, setAvailable] = useState(false)
  useEffect(() => {
    if (isHarmony) HuaweiLoginService.isAvailable().then(setAvailable, () => {})
  }, [isHarmony])
  return available
}
