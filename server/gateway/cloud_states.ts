import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ServiceContext } from '../context'
import { openDocument } from '../store'

/** What one user keeps in the cloud about one tool. `at` is the place of its latest change in the user's feed. */
interface Entry {
  readonly tool_id: string
  readonly active: boolean
  readonly rating?: number | null
  readonly at: number
}

const toolDomains = ['favorites', 'recent_tools', 'ratings'] as const
type ToolDomain = (typeof toolDomains)[number]

/**
 * One user's cloud state is its own change feed: only the latest change of a thing matters, so the changes since a
 * cursor are the things whose place is behind it.
 */
export interface CloudState extends Record<ToolDomain, Entry[]> {
  cursor: number
  settings: { values: Record<string, unknown>; version: number; at: number }
  recentToolsClearedAt: number
  /** The latest writes by their idempotency keys, with the cursor that each was answered with. */
  answered: { readonly key: string; readonly cursor: number }[]
}

export interface Change {
  readonly domain: 'settings' | ToolDomain
  readonly tool_id: string | null
  readonly payload: object
}

const catalogIds = new Set(ToolRegistry.all.map(({ id }) => id))
const mostAnswered = 500

export type CloudStates = ReturnType<typeof openCloudStates>

export function openCloudStates(context: ServiceContext) {
  const data = openDocument(context, 'cloud.json', { users: {} as Record<string, CloudState> })
  const { users } = data.value

  return {
    of: (userId: string): CloudState => users[userId] ?? emptyState(),
    all: (): CloudState[] => Object.values(users),
    change<R>(userId: string, edit: (state: CloudState) => R): Promise<R> {
      return data.change(() => {
        users[userId] ??= emptyState()
        return edit(users[userId])
      })
    },
    forget(userId: string): Promise<void> {
      return data.change(() => {
        delete users[userId]
      })
    },
  }
}

function emptyState(): CloudState {
  return {
    cursor: 0,
    settings: { values: {}, version: 0, at: 0 },
    favorites: [],
    recent_tools: [],
    ratings: [],
    recentToolsClearedAt: 0,
    answered: [],
  }
}

/** Makes an entry the newest of its list. Tools that the catalog doesn't know are left out. */
export function put(state: CloudState, domain: ToolDomain, entry: Omit<Entry, 'at'>): void {
  if (!catalogIds.has(entry.tool_id)) return
  state.cursor++
  state[domain] = [{ ...entry, at: state.cursor }, ...state[domain].filter(({ tool_id }) => tool_id !== entry.tool_id)]
}

export function clearRecentTools(state: CloudState): void {
  state.recent_tools = []
  state.recentToolsClearedAt = ++state.cursor
}

export function putSettings(state: CloudState, values: Record<string, unknown>): void {
  state.settings = { values, version: state.settings.version + 1, at: ++state.cursor }
}

/** Runs a write once for each key; a repeat changes nothing and is answered as the first time. */
export function once(state: CloudState, key: string, write: () => void): { readonly cursor: number } {
  const known = key ? state.answered.find((answer) => answer.key === key) : undefined
  if (known) return { cursor: known.cursor }
  write()
  if (key) state.answered = [...state.answered, { key, cursor: state.cursor }].slice(-mostAnswered)
  return { cursor: state.cursor }
}

export function snapshot({ cursor, settings: { values, version }, ...state }: CloudState) {
  const active = (domain: ToolDomain) =>
    state[domain].filter((entry) => entry.active).map(({ at: _, ...shown }) => shown)
  return {
    cursor,
    settings: { values, version },
    favorites: active('favorites'),
    recent_tools: active('recent_tools'),
    ratings: active('ratings'),
  }
}

/** In the order in which they were made. */
export function changesSince(state: CloudState, cursor: number): Change[] {
  const { settings, recentToolsClearedAt } = state
  const changes: (Change & { readonly at: number })[] = [
    {
      at: settings.at,
      domain: 'settings',
      tool_id: null,
      payload: { values: settings.values, version: settings.version },
    },
    { at: recentToolsClearedAt, domain: 'recent_tools', tool_id: null, payload: { cleared: true } },
    ...toolDomains.flatMap((domain) =>
      state[domain].map(({ at, tool_id, ...payload }) => ({ at, domain, tool_id, payload })),
    ),
  ]
  return changes
    .filter(({ at }) => at > cursor)
    .sort((a, b) => a.at - b.at)
    .map(({ at: _, ...change }) => change)
}
