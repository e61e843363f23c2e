import type { KeyboardEvent } from 'react'

/** Safari ends the writing of a word before it tells of the key that ended it, which has only this code then. */
const keyOfTheKeyboardsOwn = 229

/** Whether Enter was pressed, and not to take over a word that is still being written, as in Pinyin. */
export function isEnter({ key, keyCode, nativeEvent }: KeyboardEvent): boolean {
  return key === 'Enter' && !nativeEvent.isComposing && keyCode !== keyOfTheKeyboardsOwn
}
