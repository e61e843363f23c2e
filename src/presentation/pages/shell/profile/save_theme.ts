import { AppThemeController } from '@/application/app_theme_controller'
import { cloudThemeNames } from '@/application/cloud_settings'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { within } from '@/core/within'
import type { AppThemeSettings } from '@/domain/entities/app_theme_settings'

/** Gives the app its new look, here and in the cloud. Ends with what to tell the user. */
export async function saveTheme(settings: AppThemeSettings): Promise<string> {
  try {
    await AppThemeController.update(settings)
  } catch {
    return '主题已应用，但无法存到本机，下次打开会恢复原样'
  }
  const { connected, preferences } = CloudSyncController
  const expected = connected && preferences.syncSettings !== false
  const values = Object.fromEntries(Object.entries(cloudThemeNames).map(([name, part]) => [name, settings[part]]))
  // On a slow network the user hears of the rest at once: it is kept and sent later.
  const synced = await within(3000, CloudSyncController.updatePreferences(values)).catch(() => false)
  return synced || !expected ? '主题设置已保存' : '本地已保存，云同步稍后重试'
}
