import { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { AppPreferencesController } from './app_preferences_controller'
import { AppThemeController } from './app_theme_controller'
import { CloudSyncController } from './cloud_sync_controller'

/** The parts of the look by the names under which the cloud keeps them. */
export const cloudThemeNames: Readonly<Record<string, keyof AppThemeSettings>> = {
  themeMode: 'themeMode',
  themeColor: 'palette',
  fontSize: 'textScale',
  cornerRadius: 'radiusScale',
  shadow: 'shadowScale',
  animations: 'motionScale',
}

/** The cloud often says the same again; what the user changes here in between must stay. */
let lastLook: string | undefined

/** Takes over the preferences and the look that the user chose on another device. */
export async function applyCloudSettings(): Promise<void> {
  if (!CloudSyncController.connected) {
    lastLook = undefined
    return
  }
  await AppPreferencesController.applyRemote(CloudSyncController.preferences)

  const { connected, preferences } = CloudSyncController
  if (!connected || preferences.syncSettings === false) return
  const chosen = Object.entries(cloudThemeNames).flatMap(([name, part]) =>
    preferences[name] == null ? [] : [[part, preferences[name]]],
  )
  if (chosen.length === 0) return
  const { settings } = AppThemeController
  const look = { ...settings, ...Object.fromEntries(chosen) }
  if (JSON.stringify(look) === lastLook) return
  lastLook = JSON.stringify(look)
  const next = AppThemeSettings.fromJson(look)
  if (JSON.stringify(next) !== JSON.stringify(settings)) await AppThemeController.update(next)
}
