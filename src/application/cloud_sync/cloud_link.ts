import { type PlainObject, plainObjectsIn } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { activeIds, applyChange, emptySnapshot, readSnapshot } from './cloud_snapshot'
import { layOver, type PendingWrite } from './pending_writes'

interface Tokens {
  readonly access: string
  readonly refresh: string
}

/** One session with the gateway, and the user's cloud state as the gateway last told it. Its tokens are never stored. */
export class CloudLink {
  snapshot = emptySnapshot
  /** True once the gateway has refused to go on: only a new session helps. */
  isOver = false
  #cursor = 0
  #tokens: Tokens

  private constructor(reply: PlainObject) {
    this.#tokens = tokensOf(reply)
  }

  static async open(deviceId: string, accessToken: string): Promise<CloudLink> {
    const link = new CloudLink(await TesselBackendApi.exchange(deviceId, accessToken))
    try {
      const reply = await link.run(TesselBackendApi.bootstrap)
      link.snapshot = readSnapshot(reply)
      link.#cursor = cursorOf(reply.cursor) ?? 0
      return link
    } catch (error) {
      link.close()
      throw error
    }
  }

  /** Ends the session, whether or not the gateway hears of it. */
  close(): void {
    TesselBackendApi.logout(this.#tokens.access).catch(() => {})
  }

  /** Runs a call with the session's token, and once more with a new one when the gateway no longer takes it. */
  async run<T>(call: (token: string) => Promise<T>): Promise<T> {
    try {
      return await call(this.#tokens.access)
    } catch (error) {
      if (!(error instanceof TesselBackendApiException) || error.statusCode !== 401) throw error
      await this.#refresh(error)
      return call(this.#tokens.access)
    }
  }

  async #refresh(refusal: TesselBackendApiException): Promise<void> {
    try {
      this.#tokens = tokensOf(await TesselBackendApi.refresh(this.#tokens.refresh))
    } catch (error) {
      if (!(error instanceof TesselBackendApiException)) throw error
      // That says nothing against the call itself.
      this.isOver = error.statusCode < 500
      throw refusal
    }
  }

  /** Takes over what has changed since the last time. */
  async pull(): Promise<void> {
    for (;;) {
      const cursor = this.#cursor
      const { changes, next_cursor, has_more } = await this.run((token) => TesselBackendApi.changes(token, cursor))
      this.snapshot = plainObjectsIn(changes).reduce(applyChange, this.snapshot)
      this.#cursor = cursorOf(next_cursor) ?? cursor
      if (has_more !== true || this.#cursor === cursor) return
    }
  }

  /**
   * Favourites go out as the whole set. Only right after a pull, though: later it would undo what another device has
   * marked since, so then they name just the tools that the user decided.
   */
  async send(write: PendingWrite, justPulled: boolean): Promise<void> {
    const next = layOver(this.snapshot, write)
    await this.run((token): Promise<PlainObject> => {
      switch (write.domain) {
        case 'recent':
          return TesselBackendApi.recordRecent(token, write.toolId, write.key)
        case 'recent-clear':
          return TesselBackendApi.clearRecent(token, write.key)
        case 'rating': {
          const { toolId, rating, ratedAt = Date.now(), key } = write
          return TesselBackendApi.syncRating(token, toolId, rating, Date.now() - ratedAt, key)
        }
        case 'preferences':
          return TesselBackendApi.updatePreferences(token, write.values)
        case 'favorites': {
          const active = activeIds(next.favorites)
          const others = justPulled ? [...ToolRegistry.visible().map(({ id }) => id), ...active] : []
          return TesselBackendApi.syncFavorites(token, active, new Set([...others, ...write.known]), write.key)
        }
      }
    })
    this.snapshot = next
    // Another device may have rated the tool since.
    if (write.domain === 'rating') await this.pull().catch(() => {})
  }
}

function tokensOf({ access_token, refresh_token }: PlainObject): Tokens {
  if (!access_token || !refresh_token) throw new TesselBackendApiException(500, '云同步会话数据不完整')
  return { access: String(access_token), refresh: String(refresh_token) }
}

function cursorOf(value: unknown): number | undefined {
  return typeof value === 'number' ? Math.trunc(value) : undefined
}
