import { AuthSessionController } from './auth_session_controller'

/**
 * For what pages remember of a user beside the storage: the next one on this device must not find it. Returns the function
 * that ends it.
 */
export function whenUserLeaves(forget: () => void): () => void {
  let user = AuthSessionController.userId
  return AuthSessionController.addListener(() => {
    const { userId } = AuthSessionController
    const hasLeft = user !== undefined && user !== userId
    user = userId
    if (hasLeft) forget()
  })
}
