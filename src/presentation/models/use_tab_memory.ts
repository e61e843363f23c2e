import { useEffect, useEffectEvent, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { TabCopy } from '@/platform/storage/tab_copy'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/**
 * What was on the page `name` when the phone dropped it, or before a reload. `read` tells it whenever the user looks away;
 * whoever leaves the page begins anew. For what was typed in a minute: a work of hours is a draft.
 */
export function useTabMemory<Kept>(name: string, read: () => Kept | undefined): void {
  const current = useEffectEvent(read)
  useEffect(() => {
    const keep = () => {
      TabCopy.write(keyOf(name), JSON.stringify(current()))
      TabCopy.write(ownerOf(name), AuthSessionController.lastUserId)
    }
    const unwatch = watchVisibility(() => document.hidden && keep())
    // WebKit doesn't tell of a reload otherwise.
    addEventListener('beforeunload', keep)
    return () => {
      unwatch()
      removeEventListener('beforeunload', keep)
      TabCopy.write(keyOf(name), undefined)
    }
  }, [name])
}

export function useFoundInTab<Kept>(name: string): Kept | undefined {
  return useState(() => {
    const kept = TabCopy.read(keyOf(name))
    const owner = TabCopy.read(ownerOf(name))
    const isOthers = owner !== undefined && owner !== AuthSessionController.lastUserId
    return kept === undefined || isOthers ? undefined : (JSON.parse(kept) as Kept)
  })[0]
}

const keyOf = (name: string) => `typed_${name}`
/** Who was signed in when it was typed. */
const ownerOf = (name: string) => `typed_by_${name}`
