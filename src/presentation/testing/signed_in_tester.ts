import { beforeAll } from 'vitest'

// Browser tests use the pages as someone who has signed in; signing in has tests of its own. What a test's file replaces
// is replaced by now.
beforeAll(async () => {
  const { AuthSessionController } = await import('@/application/auth_session_controller')
  AuthSessionController.ensureLoginForAction = async () => true
})
