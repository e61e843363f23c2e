import { TabCopy } from './tab_copy'

/** Which open page has which draft: never two the same one, and after a reload the same tab its own. */
export const DraftOwners = {
  /** Whether tabs can tell which drafts are in use. Without a secure context browsers have no locks. */
  areKnown: globalThis.navigator?.locks !== undefined,

  /** Gives the function that lets go of the draft again, or nothing while another page has it. */
  claim(id: string): Promise<(() => void) | undefined> {
    if (!DraftOwners.areKnown) return Promise.resolve(() => {})
    return new Promise((resolve, reject) => {
      const hold = (lock: Lock | null) => {
        if (lock) return new Promise<void>((release) => resolve(release))
        resolve(undefined)
      }
      navigator.locks.request(`tesselpack_draft_${id}`, { ifAvailable: true }, hold).catch(reject)
    })
  },

  /** The draft that this tab had last. */
  lastOf(name: string): string | undefined {
    return TabCopy.read(`draft_${name}`)
  },

  /** Without it a reloaded page finds the newest one that nobody has. */
  remember(name: string, id: string): void {
    TabCopy.write(`draft_${name}`, id)
  },
}
