import { useEffect } from 'react'
import { keepScreenAwake } from '@/platform/screen_awake'

/** The screen stays on while this view is there, or only while `active`. */
export function useAwakeScreen(active = true): void {
  useEffect(() => (active ? keepScreenAwake() : undefined), [active])
}
