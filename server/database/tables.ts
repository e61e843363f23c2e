import type { Generated, Kysely } from 'kysely'

/** The server's database, or a transaction in it. */
export type Database = Kysely<Tables>

/** Times are milliseconds since 1970, and 1 stands for yes. What belongs to an account goes with it. */
export interface Tables {
  accounts: {
    readonly id: string
    username: string | null
    /** The user name as it is searched for. */
    name_key: string | null
    nickname: string | null
    phone: string | null
    email: string | null
    avatar: string | null
    password: string | null
  }
  /** By the digest of the access token. */
  logins: { readonly digest: string; readonly user_id: string; used_at: number }
  tries: { readonly key: string; times: string; until: number }
  /** Each for the contact, and once more for the contact with the visitor who asked. */
  codes: { readonly contact: string; readonly hash: string; readonly until: number; tries: number }
  /** Pictures that wait to be taken as an avatar have an end. */
  avatars: {
    name: string
    readonly user_id: string
    until: number | null
    extension: string | null
    bytes: Bytes | null
  }

  sessions: {
    readonly id: Generated<number>
    readonly user_id: string
    readonly device_id: string
    /** The login that opened the session; it ends with that. */
    readonly login: string
    until: number
    /** The favourites that its page has heard of, as a list in JSON. */
    heard: string | null
  }
  session_tokens: {
    readonly digest: string
    readonly session_id: number
    readonly kind: 'access' | 'refresh'
    until: number
  }
  devices: {
    readonly user_id: string
    readonly device_id: string
    platform: string
    app_version: string
    last_active_at: number
  }

  /** One row for each user, held by whoever changes anything of what the user keeps in the cloud. */
  cloud_states: {
    readonly user_id: string
    cursor: Generated<number>
    /** JSON. */
    settings: Generated<string>
    settings_version: Generated<number>
    settings_at: Generated<number>
    recent_tools_cleared_at: Generated<number>
    writes: Generated<number>
  }
  cloud_entries: {
    readonly user_id: string
    readonly domain: string
    readonly tool_id: string
    active: number
    rating: number | null
    /** When the user rated the tool; 0 where that isn't known. */
    rated_at: Generated<number>
    /** The place in the user's feed. */
    at: number
  }
  /** What the latest writes of a user were answered with. */
  cloud_answers: { readonly user_id: string; readonly place: number; key: string; cursor: number }
  /** Sums over all users, so that nobody has to look at each of them. */
  tool_counts: { readonly tool_id: string; opened: number; favorites: number; ratings: number; stars: number }

  tickets: {
    readonly id: string
    readonly user_id: string
    readonly category: string
    readonly content: string
    readonly contact: string
    readonly platform: string
    status: 'pending' | 'processing' | 'resolved' | 'closed'
    readonly created_at: string
  }
  ticket_replies: {
    readonly id: Generated<number>
    readonly ticket_id: string
    readonly author_type: 'user' | 'admin'
    readonly content: string
    readonly created_at: string
  }

  source_answers: {
    readonly id: Generated<number>
    readonly source: string
    /** The digest of what was asked, which can be long. */
    readonly question: string
    readonly path: string | null
    readonly text: string
    readonly at: number
  }
  shared_pictures: { readonly name: string; readonly user_id: string; readonly size: number; readonly until: number }
  secrets: { readonly name: string; readonly value: string }
  imported_files: { readonly digest: string }
}

/** One engine gives an `ArrayBuffer`, the other a `Buffer`. */
type Bytes = Uint8Array<ArrayBuffer>
