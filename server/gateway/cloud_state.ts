/** What one user keeps in the cloud about one tool. `at` is the place of its latest change in the user's feed. */
interface Entry {
  readonly tool_id: string
  readonly active: boolean
  readonly rating?: number | null
  /** When the user rated it, by the server's clock. */
  readonly rated_at?: number
  readonly at: number
}

export const toolDomains = ['favorites', 'recent_tools', 'ratings'] as const
export type ToolDomain = (typeof toolDomains)[number]

/**
 * One user's cloud state is its own change feed: only the latest change of a thing matters, so the changes since a
 * cursor are the things whose place is behind it.
 */
export interface CloudState extends Record<ToolDomain, readonly Entry[]> {
  cursor: number
  settings: { readonly values: Readonly<Record<string, unknown>>; readonly version: number; readonly at: number }
  recentToolsClearedAt: number
  /** How many writes with a key there were. */
  writes: number
}

export interface Change {
  readonly domain: 'settings' | ToolDomain
  readonly tool_id: string | null
  readonly payload: object
}

/** Makes an entry the newest of its list. */
export function put(state: CloudState, domain: ToolDomain, entry: Omit<Entry, 'at'>): void {
  state.cursor++
  state[domain] = [{ ...entry, at: state.cursor }, ...state[domain].filter(({ tool_id }) => tool_id !== entry.tool_id)]
}

/** A rating that comes late, from a device that was offline, doesn't undo a newer one: its device hears of that again. */
export function rate(state: CloudState, rating: Omit<Entry, 'at'> & { readonly rated_at: number }): void {
  const newer = state.ratings.find(
    ({ tool_id, rated_at = 0 }) => tool_id === rating.tool_id && rated_at > rating.rated_at,
  )
  put(state, 'ratings', newer ?? rating)
}

export function clearRecentTools(state: CloudState): void {
  state.recent_tools = []
  state.recentToolsClearedAt = ++state.cursor
}

export function putSettings(state: CloudState, values: Record<string, unknown>): void {
  state.settings = { values, version: state.settings.version + 1, at: ++state.cursor }
}

export function snapshot({ cursor, settings: { values, version }, ...state }: CloudState) {
  const active = (domain: ToolDomain) =>
    state[domain].filter((entry) => entry.active).map(({ at: _, rated_at: __, ...shown }) => shown)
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
      state[domain].map(({ at, rated_at: _, tool_id, ...payload }) => ({ at, domain, tool_id, payload })),
    ),
  ]
  return changes
    .filter(({ at }) => at > cursor)
    .sort((a, b) => a.at - b.at)
    .map(({ at: _, ...change }) => change)
}
