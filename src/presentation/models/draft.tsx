import { type ComponentType, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { Draft, type DraftForm } from '@/platform/storage/draft'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

interface Drafted<Stored, Part = Stored> {
  readonly draft: Draft<Stored, Part>
}

/** A page that opens with what was there when the phone dropped it. It says with `useKept` what that is. */
export function withDraft<Stored, Part = Stored, Props extends object = ToolPageProps>(
  form: DraftForm<Stored, Part>,
  Page: ComponentType<Props & Drafted<Stored, Part>>,
): ComponentType<Props> {
  return function DraftedPage(props) {
    const [draft, setDraft] = useState<Draft<Stored, Part>>()
    useLayoutEffect(() => {
      const ownerKnown = Promise.all([AuthSessionController.load(), CloudSyncController.loaded])
      const opening = Draft.open(form, () => CloudSyncController.draftOwners, ownerKnown)
      opening.then(setDraft)
      return () => {
        opening.then((opened) => opened.close())
      }
    }, [])
    return draft && <Page {...props} draft={draft} />
  }
}

/** Keeps what `read` gives whenever `version` has changed. What a page opens with is no work yet. */
export function useKept<Part>(draft: Draft<unknown, Part>, read: () => readonly Part[], version: unknown): void {
  const current = useEffectEvent(read)
  const hasOpened = useRef(false)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the version tells of a change
  useEffect(() => {
    if (hasOpened.current) draft.keep(() => current())
    hasOpened.current = true
  }, [draft, version])
}
