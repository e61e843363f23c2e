import { useLayoutEffect, useRef } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import type { ToolItem } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'

/**
 * The page's main action for signed-in users; others are asked to sign in first. That takes a while, so what runs then
 * is the page's action of that moment, if the page is still there and still offers it.
 */
export function usePrimaryAction(tool: ToolItem, action: (() => unknown) | undefined): () => Promise<void> {
  const current = useRef<typeof action>(undefined)
  useLayoutEffect(() => {
    current.current = action
    return () => {
      current.current = undefined
    }
  }, [action])

  return async () => {
    AppHaptics.tap()
    const hint = `登录后即可使用「${tool.title}」的全部功能`
    if (await AuthSessionController.ensureLoginForAction(hint)) await current.current?.()
  }
}
