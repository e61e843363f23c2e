import { brand } from './brand'
import type { Pictures } from './clay'
import { home } from './home'
import { icons } from './icons'
import { illustrations } from './illustrations'
import { livePhoto } from './live_photo'
import { developer } from './premium/developer'
import { everyday } from './premium/everyday'
import { images } from './premium/images'
import { media } from './premium/media'

const premium = Object.entries({ ...everyday, ...developer, ...images, ...media }).map(
  ([toolId, picture]) => [`assets/illustrations/premium/${toolId}.avif`, picture] as const,
)

/** Every rendered picture by its file name below `public/`. */
export const pictures: Pictures = {
  ...brand,
  ...icons,
  ...home,
  ...illustrations,
  ...livePhoto,
  ...Object.fromEntries(premium),
}
