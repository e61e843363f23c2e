import type { ComponentType } from 'react'
import { PageCode } from '@/presentation/routing/lazy_page'

const login = () => import('./login_page')
const legal = () => import('./legal_document_page')

/** The account's pages by their addresses. */
export const accountPages: Readonly<Record<string, PageCode<ComponentType>>> = {
  '/auth/login': new PageCode('登录', async () => (await login()).LoginPage),
  '/auth/register': new PageCode('注册', async () => (await login()).RegisterPage),
  '/profile/account': new PageCode('账号资料', async () => (await import('./account_profile_page')).AccountProfilePage),
  '/profile/account/sync': new PageCode(
    '云同步与隐私',
    async () => (await import('./cloud_preferences_page')).CloudPreferencesPage,
  ),
  '/profile/account/devices': new PageCode('登录设备', async () => (await import('./devices_page')).DevicesPage),
  '/legal/user-agreement': new PageCode('用户协议', async () => (await legal()).UserAgreementPage),
  '/legal/privacy-policy': new PageCode('隐私政策', async () => (await legal()).PrivacyPolicyPage),
}
