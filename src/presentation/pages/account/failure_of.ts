import { AuthApiException } from '@/data/remote/auth_api'

/** What to tell the user when a request to the account service fails; undefined after a success. */
export function failureOf(request: Promise<unknown>): Promise<string | undefined> {
  return request.then(
    () => undefined,
    (error) => (error instanceof AuthApiException ? error.message : '网络异常，请稍后重试'),
  )
}
