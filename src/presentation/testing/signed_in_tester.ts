import { vi } from 'vitest'

// Browser tests use the pages as someone who has signed in; signing in has tests of its own.
vi.mock('@/application/auth_session_controller', async (importOriginal) => {
  const module = await importOriginal<typeof import('@/application/auth_session_controller')>()
  module.AuthSessionController.ensureLoginForAction = async () => true
  return module
})
