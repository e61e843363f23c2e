import { useEffect, useEffectEvent, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { TabCopy } from '@/platform/storage/tab_copy'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'
import { type Fields, type Form, type Shown, useForm } from './form'
import { type TextInput, useTextInput } from './text_input'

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

/** Fields that show what was in them when the phone dropped the page. */
export function useKeptForm<F extends Fields>(name: string, fields: F): Form<F> {
  const form = useForm(fields, useFoundInTab<Partial<Shown<F>>>(name))
  useTabMemory(name, () => keepable(form))
  return form
}

/** Without its secrets: browsers write this to the disk. */
export function keepable<F extends Fields>({ fields, shown }: Form<F>): Partial<Shown<F>> {
  const open = Object.entries(shown).filter(([name]) => {
    const control = fields[name]?.control
    return !(control?.kind === 'line' && control.secret)
  })
  return Object.fromEntries(open) as Partial<Shown<F>>
}

/** A text that is there again when the phone has dropped the page. */
export function useTypedText(name: string, initial = ''): TextInput {
  const text = useTextInput(useFoundInTab<string>(name) ?? initial)
  useTabMemory(name, () => keptText(text))
  return text
}

/** A longer one holds up the way out, and browsers refuse it soon. */
const mostKept = 1_000_000

export function keptText(text: TextInput): string | undefined {
  return text.length > mostKept ? undefined : text.value
}

const keyOf = (name: string) => `typed_${name}`
/** Who was signed in when it was typed. */
const ownerOf = (name: string) => `typed_by_${name}`
