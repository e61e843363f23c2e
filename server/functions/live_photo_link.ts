import { isPlainObject, textOf } from '@/core/plain_object'
import { type FindMedia, linkIn } from '../online/published_media'
import type { FunctionAnswer } from './function_answer'
import { type OutsideGateway, passCallOn } from './outside_gateway'

const name = 'live-photo-link'

/** The pictures and clips behind a share link: the outside gateway's, where it does this, or what the page there publishes. */
export function livePhotoLink(outside: OutsideGateway, findMedia: FindMedia) {
  return async (data: unknown, owner: string): Promise<FunctionAnswer | Response> => {
    const url = linkIn(textOf(isPlainObject(data) ? data.url : ''))
    if (outside.address && outside.keys.has(name)) return passCallOn(outside, name, { url })
    const found = await findMedia(url, owner)
    return 'code' in found ? found : { data: found }
  }
}
