import { firstIcons } from './first_icons'

/** The shapes that are here, by the icons' names. */
export const iconShapes: Record<string, string> = { ...firstIcons }

/** Brings the shapes of all other icons. Without a network there are none for a while. */
export async function bringIcons(): Promise<void> {
  const all = await import('./tool_icons').catch(() => undefined)
  Object.assign(iconShapes, all?.toolIcons)
}
