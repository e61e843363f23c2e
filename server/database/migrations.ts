import { type Migration, sql } from 'kysely'
import type { Engine } from './engines.ts'

/** Each runs once, in the order of the names. One that has been released is never changed: a new one follows it. */
export function migrations(engine: Engine): Record<string, Migration> {
  return {
    '1_first_tables': {
      async up(database) {
        for (const statement of firstTables(engine).split(';')) {
          if (statement.trim()) await sql.raw(statement).execute(database)
        }
      },
    },
    '2_times_of_ratings': {
      async up(database) {
        await sql`alter table cloud_entries add column rated_at bigint not null default 0`.execute(database)
      },
    },
  }
}

const ofUser = 'user_id text not null references accounts on delete cascade'

const firstTables = ({ rowNumber, bytes, byKey }: Engine) => `
  create table accounts (
    id text primary key, username text, name_key text unique, nickname text, phone text unique, email text unique,
    avatar text, password text
  );
  create table logins (digest text primary key, ${ofUser}, used_at bigint not null);
  create index logins_of_user on logins (user_id);
  create index logins_by_use on logins (used_at);
  create table tries (key text primary key, times text not null, until bigint not null);
  create index tries_by_end on tries (until);
  create table codes (contact text primary key, hash text not null, until bigint not null, tries integer not null);
  create table avatars (name text primary key, ${ofUser}, until bigint, extension text, bytes ${bytes});
  create index avatars_of_user on avatars (user_id);
  create index avatars_by_end on avatars (until);

  create table sessions (
    id ${rowNumber}, ${ofUser}, device_id text not null, login text not null references logins on delete cascade,
    until bigint not null, heard text
  );
  create index sessions_of_device on sessions (user_id, device_id);
  create index sessions_of_login on sessions (login);
  create index sessions_by_end on sessions (until);
  create table session_tokens (
    digest text primary key, session_id bigint not null references sessions on delete cascade, kind text not null,
    until bigint not null
  );
  create index tokens_of_session on session_tokens (session_id);
  create index tokens_by_end on session_tokens (until);
  create table devices (
    ${ofUser}, device_id text, platform text not null, app_version text not null, last_active_at bigint not null,
    primary key (user_id, device_id)
  ) ${byKey};

  create table cloud_states (
    user_id text primary key references accounts on delete cascade, cursor bigint not null default 0,
    settings text not null default '{}', settings_version bigint not null default 0,
    settings_at bigint not null default 0, recent_tools_cleared_at bigint not null default 0,
    writes bigint not null default 0
  ) ${byKey};
  create table cloud_entries (
    ${ofUser}, domain text, tool_id text, active integer not null, rating integer, at bigint not null,
    primary key (user_id, domain, tool_id)
  ) ${byKey};
  create table cloud_answers (
    ${ofUser}, place integer, key text not null, cursor bigint not null, primary key (user_id, place),
    unique (user_id, key)
  ) ${byKey};
  create table tool_counts (
    tool_id text primary key, opened bigint not null, favorites bigint not null, ratings bigint not null,
    stars bigint not null
  ) ${byKey};

  create table tickets (
    id text primary key, ${ofUser}, category text not null, content text not null, contact text not null,
    platform text not null, status text not null, created_at text not null
  );
  create index tickets_of_user on tickets (user_id);
  create table ticket_replies (
    id ${rowNumber}, ticket_id text not null references tickets on delete cascade, author_type text not null,
    content text not null, created_at text not null
  );
  create index replies_of_ticket on ticket_replies (ticket_id);

  create table source_answers (
    id ${rowNumber}, source text not null, question text not null, path text, text text not null, at bigint not null,
    unique (source, question)
  );
  create table shared_pictures (
    name text primary key, ${ofUser}, size bigint not null, until bigint not null
  );
  create index pictures_of_user on shared_pictures (user_id, size);
  create index pictures_by_end on shared_pictures (until);
  create table secrets (name text primary key, value text not null);
  create table imported_files (digest text primary key)`
