import { ChangeNotifier } from '@/core/change_notifier'
import { isPlainObject } from '@/core/plain_object'
import { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { EarlyCopy } from '@/platform/storage/early_copy'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'

const key = 'theme_settings_v1'

/** The one holder of the look that the user chose. `index.html` reads the early copy too, for the first ground. */
class AppTheme extends ChangeNotifier {
  settings = decode(EarlyCopy.read(key)) ?? AppThemeSettings.defaults
  /** True once the stored settings have been read. */
  loaded = false

  constructor() {
    super()
    LocalToolStateStore.listen(key, () => this.load())
  }

  async load(): Promise<void> {
    const before = this.settings
    const stored = decode(await LocalToolStateStore.read(key))
    // A choice made while the database was read is newer than what was stored.
    if (stored && this.settings === before) this.#show(stored)
    this.loaded = true
    this.notifyListeners()
  }

  /** Shows the new look at once; ends when it is stored. */
  async update(settings: AppThemeSettings): Promise<void> {
    this.#show(settings)
    this.notifyListeners()
    await LocalToolStateStore.write(key, JSON.stringify(settings))
  }

  #show(settings: AppThemeSettings): void {
    this.settings = settings
    EarlyCopy.write(key, JSON.stringify(settings))
  }
}

export const AppThemeController = new AppTheme()

function decode(text: string | undefined): AppThemeSettings | undefined {
  if (text === undefined) return undefined
  try {
    const json: unknown = JSON.parse(text)
    return isPlainObject(json) ? AppThemeSettings.fromJson(json) : undefined
  } catch {
    return undefined
  }
}
