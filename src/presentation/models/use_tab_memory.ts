import { useEffect, useEffectEvent, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { TabCopy } from '@/platform/storage/tab_copy'
import { usePageAddress } from '@/presentation/routing/page_stack'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/**
 * What was in the part `name` of a page when the phone dropped it, or before a reload. `read` tells it whenever the user looks
 * away, and `readLeft` what of it is there again also after the user has left the page: without it they begin anew. Dialogs
 * remember nothing. For what was typed in a minute: a work of hours is a draft.
 */
export function useTabMemory<Kept>(
  name: string,
  read: () => Kept | undefined,
  readLeft: () => Kept | undefined = () => undefined,
): void {
  const key = useKey(name)
  const current = useEffectEvent(read)
  const left = useEffectEvent(readLeft)
  useEffect(() => {
    if (key === undefined) return
    /** Whoever is signed in while it is typed, or signs in with it. */
    let writer: string | undefined
    const noteWriter = () => {
      writer ??= AuthSessionController.lastUserId
    }
    noteWriter()
    const write = (kept: Kept | undefined) => {
      TabCopy.write(key, JSON.stringify(kept))
      TabCopy.write(writerOf(key), kept === undefined ? undefined : writer)
    }
    const keep = () => write(current())
    const unlisten = AuthSessionController.addListener(noteWriter)
    const unwatch = watchVisibility(() => document.hidden && keep())
    // WebKit doesn't tell of a reload otherwise.
    addEventListener('beforeunload', keep)
    return () => {
      unlisten()
      unwatch()
      removeEventListener('beforeunload', keep)
      write(left())
    }
  }, [key])
}

export function useFoundInTab<Kept>(name: string): Kept | undefined {
  const key = useKey(name)
  return useState(() => {
    const kept = key && TabCopy.read(key)
    if (!key || !kept) return undefined
    const writer = TabCopy.read(writerOf(key))
    const isOthers = writer !== undefined && writer !== AuthSessionController.lastUserId
    return isOthers ? undefined : (JSON.parse(kept) as Kept)
  })[0]
}

function useKey(name: string): string | undefined {
  const address = usePageAddress()
  return address === undefined ? undefined : `typed_${address} ${name}`
}

const writerOf = (key: string) => `${key} by`
