import { ChangeNotifier } from '@/core/change_notifier'
import { dateTimeText, daysBetween, parseDateTime } from '@/core/dates'
import { isPlainObject } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { AccountValue } from './account_value'
import { activeIds } from './cloud_sync/cloud_snapshot'
import { CloudSyncController } from './cloud_sync_controller'

export interface RecentToolUsage {
  readonly id: string
  readonly usedAt: Date
}

const longest = 30

/** The tools that the user opened last, newest first. */
class RecentTools extends ChangeNotifier {
  readonly #usages = new AccountValue<readonly RecentToolUsage[]>('recent_tool_ids_v1', {
    empty: [],
    decode: (text) => (JSON.parse(text) as unknown[]).map(usageOf),
    encode: (usages) => JSON.stringify(usages.map(({ id, usedAt }) => ({ id, usedAt: dateTimeText(usedAt) }))),
  })

  constructor() {
    super()
    this.#usages.addListener(() => this.notifyListeners())
    CloudSyncController.addListener(() => CloudSyncController.connected && this.refreshFromCloud())
  }

  /** Ends when the stored list is here. */
  restore(): Promise<void> {
    return this.#usages.loaded
  }

  /** Ends when the stored list is here, and the cloud's if it answers. */
  async load(): Promise<void> {
    await this.restore()
    await this.refreshFromCloud()
  }

  /** Takes the cloud's list in its order. It knows no times, so a tool used elsewhere counts as used now. */
  async refreshFromCloud(): Promise<void> {
    const cloud = await CloudSyncController.bootstrap()
    if (!cloud || cloud.preferences.syncRecentTools === false) return
    const ids = [...activeIds(cloud.recent_tools)].filter((id) => ToolRegistry.findById(id)).slice(0, longest)
    const now = new Date()
    await this.#usages.keep((usages) => ids.map((id) => usages.find((usage) => usage.id === id) ?? { id, usedAt: now }))
  }

  /** Those that the catalog offers now. */
  get entries(): readonly RecentToolUsage[] {
    return this.#usages.value.filter(({ id }) => ToolRegistry.findById(id)).slice(0, longest)
  }

  get ids(): readonly string[] {
    return this.entries.map(({ id }) => id)
  }

  /** Puts a tool that was just opened in front. */
  async record(id: string): Promise<void> {
    if (!ToolRegistry.findById(id)) return
    const usage = { id, usedAt: new Date() }
    // Both at once: a list that the cloud gives in between has the tool already.
    await Promise.all([
      CloudSyncController.recordRecent(id),
      this.#usages.keep((usages) => [usage, ...usages.filter((other) => other.id !== id)].slice(0, longest)),
    ])
  }

  async clear(): Promise<void> {
    await Promise.all([CloudSyncController.clearRecent(), this.#usages.keep(() => [])])
  }
}

/** An element of the stored list. Older lists hold only ids, newest first. */
function usageOf(stored: unknown, index: number): RecentToolUsage {
  const now = Date.now()
  if (!isPlainObject(stored)) return { id: String(stored), usedAt: new Date(now - index * 1000) }
  const { id = '', usedAt = '' } = stored
  return { id: String(id), usedAt: parseDateTime(String(usedAt)) ?? new Date(now) }
}

export function formatRecentUsageTime(usedAt: Date): string {
  const minutes = Math.floor((Date.now() - usedAt.getTime()) / 60_000)
  const hours = Math.floor(minutes / 60)
  const days = Math.floor(hours / 24)
  if (minutes < 1) return '刚刚使用'
  if (hours < 1) return `${minutes}分钟前`
  if (days < 1) return `${hours}小时前`
  // What was used 40 hours ago in the evening wasn't yesterday.
  if (daysBetween(usedAt, new Date()) < 2) return '昨天使用'
  if (days < 7) return `${Math.max(days, 2)}天前`
  return `${usedAt.getMonth() + 1}/${usedAt.getDate()} 使用`
}

export const RecentToolsController = new RecentTools()
