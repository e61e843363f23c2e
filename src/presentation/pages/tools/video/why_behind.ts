import { failureText } from '@/core/errors'

/** For pages that name what failed before every reason, whole sentences too. */
export function whyBehind<Result>(work: Promise<Result>): Promise<Result> {
  return work.catch((error) => {
    throw new Error(failureText(error))
  })
}
