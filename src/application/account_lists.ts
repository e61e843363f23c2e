import { CloudSyncController } from './cloud_sync_controller'

/** What every account on this device has for itself, by the names under which it is stored. */
const marks = ['favorite_tool_ids_v2', 'favorite_tool_times_v1', 'recent_tool_ids_v1', 'tool_ratings_v1'] as const
const writings = [
  'countdown_anniversaries',
  'live_photo_job',
  'menstrual_records_v1',
  'tessel_color_atlas_favorites',
  'vantor_color_palette_settings',
  'vantor_habits',
  'vantor_ledger',
  'vantor_pomodoro_settings',
  'vantor_todos',
  'vantor_wooden_fish',
] as const

export type AccountList = (typeof marks)[number] | (typeof writings)[number]

/** Where the list of the account is that is or was signed in last. Undefined until the device has told which one that is. */
export function storedName(list: AccountList): string | undefined {
  return marks.some((mark) => mark === list)
    ? CloudSyncController.ownName(list)
    : CloudSyncController.privateName(list, CloudSyncController.account)
}

/** All of them, also those whose pages were never opened. */
export function storedNames(): string[] {
  return [...marks, ...writings].flatMap((list) => storedName(list) ?? [])
}
