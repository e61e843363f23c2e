import { ChangeNotifier } from '@/core/change_notifier'
import { dateTimeText, parseDateTime } from '@/core/dates'
import { FeatureSwitches } from '@/core/env/build_settings'
import { isPlainObject } from '@/core/plain_object'
import { within } from '@/core/within'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'

export type LegalConsentStatus = 'unknown' | 'agreed' | 'declined'

const key = 'legal_consent_v1'
/** Raise it when the documents change so much that everybody has to be asked again. */
const currentTerms = 3

/** Whether the user accepted the user agreement and the privacy policy. */
export class LegalConsent extends ChangeNotifier {
  loaded = false
  status: LegalConsentStatus = 'unknown'
  /** The terms that were accepted last. */
  termsVersion = 0
  decidedAt: Date | undefined
  #loading: Promise<void> | undefined

  get given(): boolean {
    return this.loaded && this.status === 'agreed' && this.termsVersion >= currentTerms
  }

  /** Ends once nothing has to be accepted any more: at once in a build that doesn't ask. */
  async settled(): Promise<void> {
    if (!FeatureSwitches.legalConsent || this.given) return
    await new Promise<void>((settle) => {
      const stop = this.addListener(() => {
        if (!this.given) return
        stop()
        settle()
      })
    })
  }

  load(): Promise<void> {
    this.#loading ??= this.#read()
    return this.#loading
  }

  accept(): Promise<void> {
    this.termsVersion = currentTerms
    return this.#decide('agreed')
  }

  decline(): Promise<void> {
    return this.#decide('declined')
  }

  async #read(): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await within(2000, LocalToolStateStore.read(key))) || 'null')
      if (isPlainObject(stored)) {
        const { agreed, version, decidedAt } = stored
        this.status = agreed === true ? 'agreed' : 'declined'
        if (version != null && typeof version !== 'number') throw new Error('the version is no number')
        this.termsVersion = Math.trunc(version ?? 0)
        this.decidedAt = parseDateTime(String(decidedAt ?? ''))
      }
    } catch (error) {
      console.debug('Legal consent restore failed: ', error)
    }
    this.loaded = true
    this.notifyListeners()
  }

  /** Holds at once, whether it can be stored or not. */
  async #decide(status: 'agreed' | 'declined'): Promise<void> {
    const now = new Date()
    this.status = status
    this.decidedAt = now
    this.notifyListeners()
    const record = { agreed: status === 'agreed', version: this.termsVersion, decidedAt: dateTimeText(now) }
    const stored = LocalToolStateStore.write(key, JSON.stringify(record)).catch((error) =>
      console.debug('Legal consent persist failed: ', error),
    )
    await within(3000, stored).catch(() => {})
  }
}

export const LegalConsentController = new LegalConsent()
