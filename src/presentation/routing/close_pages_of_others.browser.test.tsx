import { expect, test, vi } from 'vitest'
import { AuthSessionController } from '@/application/auth_session_controller'
import { closePagesOfOthers } from './close_pages_of_others'
import { Navigator } from './navigator'

test('pages close when another account signs in; those opened signed out go along', () => {
  const user = vi.spyOn(AuthSessionController, 'lastUserId', 'get').mockReturnValue(undefined)
  const listen = vi.spyOn(AuthSessionController, 'addListener')
  const navigator = new Navigator()
  closePagesOfOthers(navigator)
  const openAfter = (id?: string) => {
    user.mockReturnValue(id)
    for (const [hear] of listen.mock.calls) hear()
    return navigator.layers.filter(({ open }) => open).map(({ name }) => name)
  }
  navigator.push('a page', '/signed-out')
  expect(openAfter('anna')).toEqual(['/signed-out'])
  navigator.push('a page', '/anna')
  expect([openAfter(), openAfter('anna')]).toEqual([
    ['/signed-out', '/anna'],
    ['/signed-out', '/anna'],
  ])
  expect([openAfter(), openAfter('ben')]).toEqual([['/signed-out', '/anna'], []])
})
