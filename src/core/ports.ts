export type NoticeKind = 'info' | 'error'

export interface NoticeOptions {
  readonly kind?: NoticeKind
  readonly milliseconds?: number
}

/** What lower layers ask of the views. `main.tsx` fills it in before anything runs. */
export interface Ports {
  /** Opens a named page such as "/auth/login". Ends when that page closes, or a page that replaced it. */
  openRoute(name: string): Promise<unknown>
  /** Shows a short floating text; the next one replaces it. */
  showNotice(text: string, options?: NoticeOptions): void
  /**
   * Browsers open file choosers, share sheets and windows only right after a tap. Shows one button, 继续, and ends when
   * it was pressed; the answer is false when the user turned away.
   */
  askForTap(): Promise<boolean>
}

let filled: Ports | undefined

export function fillPorts(ports: Ports): void {
  filled = ports
}

export const ports: Ports = {
  openRoute: (name) => views().openRoute(name),
  showNotice: (text, options) => {
    if (filled) filled.showNotice(text, options)
    else console.debug(`[toast] ${text}`)
  },
  askForTap: () => views().askForTap(),
}

function views(): Ports {
  if (!filled) throw new Error('the views are not there yet')
  return filled
}
