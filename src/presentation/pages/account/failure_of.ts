import { AuthApiException } from '@/data/remote/auth_api'

/** What to tell the user when a request fails, in the account service's words if it has any. Undefined after a success. */
export function failureOf(request: Promise<unknown>, otherwise = '网络异常，请稍后重试'): Promise<string | undefined> {
  return request.then(
    () => undefined,
    (error) => (error instanceof AuthApiException ? error.message : otherwise),
  )
}
