import { expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useTypedText } from './tab_memory'
import { useFoundInTab, useTabMemory } from './use_tab_memory'

test('what was typed on a page that the phone dropped is there for its writer alone', async () => {
  const user = vi.spyOn(AuthSessionController, 'lastUserId', 'get')
  const foundBy = async (id?: string) => {
    user.mockReturnValue(id)
    const { result, unmount } = await renderHook(() => useFoundInTab<string>('diary'))
    await unmount()
    return result.current
  }
  const typedBy = async (id?: string) => {
    user.mockReturnValue(id)
    await renderHook(() => useTabMemory('diary', () => 'dear diary'))
    // The writer signs out before the page goes.
    user.mockReturnValue(undefined)
    dispatchEvent(new Event('beforeunload'))
  }
  await typedBy('a')
  expect([await foundBy('b'), await foundBy(), await foundBy('a')]).toEqual([undefined, undefined, 'dear diary'])
  await typedBy()
  expect(await foundBy('b')).toBe('dear diary')
  user.mockRestore()
})

test('a text waits for whoever went back by mistake, until it is cleared', async () => {
  const openPage = () => renderHook(() => useTypedText('letter', 'Dear …'))
  const first = await openPage()
  first.result.current.value = 'Dear Anna'
  await first.unmount()
  const second = await openPage()
  expect(second.result.current.value).toBe('Dear Anna')
  second.result.current.value = ''
  await second.unmount()
  expect((await openPage()).result.current.value).toBe('Dear …')
})
