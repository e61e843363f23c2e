/** A refusal by the account service. The client finds its own wording by the key words in the message. */
export class AccountError extends Error {
  override readonly name = 'AccountError'
}

export const expiredLogin = () => new AccountError('登录已过期')
