import { brand } from './brand'
import { home } from './home'
import { icons } from './icons'
import { illustrations } from './illustrations'
import { livePhoto } from './live_photo'

/** Every rendered picture by its file name below `public/`. */
export const pictures = { ...brand, ...icons, ...home, ...illustrations, ...livePhoto }
