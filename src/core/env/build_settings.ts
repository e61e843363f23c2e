/** Settings fixed when the app is built, each a `VITE_…` environment variable with its default here. */

function setting(text: string | undefined, preset: string): string {
  return (text ?? preset).trim().toLowerCase()
}

/** The store that the app is built for, as the account service is told. */
export const BuildChannel = {
  get registrationChannel(): string | undefined {
    const channel = setting(import.meta.env.VITE_BUILD_CHANNEL, 'official')
    return channel === '' || channel === 'official' ? undefined : channel
  },

  get reportChannels(): string[] {
    const channel = BuildChannel.registrationChannel
    return channel === undefined || channel === 'android' ? ['android'] : ['android', channel]
  },
}

const switchWords = new Map([
  ...['1', 'true', 'on', 'yes'].map((word) => [word, true] as const),
  ...['0', 'false', 'off', 'no'].map((word) => [word, false] as const),
])

export const FeatureSwitches = {
  get legalConsentOverride(): boolean | undefined {
    return switchWords.get(setting(import.meta.env.VITE_LEGAL_CONSENT, 'off'))
  },

  /** Whether the terms must be accepted before the app opens. */
  get legalConsent(): boolean {
    return FeatureSwitches.legalConsentOverride ?? true
  },
}

/** How many tools the product announces, those to come included. */
export const announcedToolCount = Number(setting(import.meta.env.VITE_ANNOUNCED_TOOL_COUNT, '385'))

/** Where the services answer: origins such as "https://accounts.example.com", by default the page's own. */
export const ServiceOrigins = {
  get account(): string {
    return import.meta.env.VITE_ACCOUNT_ORIGIN || location.origin
  },

  /** The app's own server can't send messages: its codes stand in the window where it runs. */
  get showsCodes(): boolean {
    return !import.meta.env.VITE_ACCOUNT_ORIGIN
  },

  get gateway(): string {
    return import.meta.env.VITE_GATEWAY_ORIGIN || location.origin
  },

  /** Functions such as currency rates and work on PDF files. */
  get functions(): string {
    return import.meta.env.VITE_FUNCTIONS_ORIGIN || location.origin
  },

  /** Where the public services behind the online tools answer, under /ext. */
  get outside(): string {
    return import.meta.env.VITE_OUTSIDE_ORIGIN || location.origin
  },

  /** Where the speed test downloads from: near the user, who reads its name. */
  get speedTest(): string {
    return import.meta.env.VITE_SPEED_TEST_ORIGIN || 'https://speed.cloudflare.com'
  },

  /** The page where the national weather service shows storms; it opens outside the app. */
  get typhoonPage(): string {
    return import.meta.env.VITE_TYPHOON_PAGE || 'https://typhoon.nmc.cn/web.html'
  },

  /** The web tools for stickers and avatars that pages show. */
  get emojiTools(): string {
    return import.meta.env.VITE_EMOJI_TOOLS_ORIGIN || 'https://emoji6.com'
  },

  /** Pictures of the heroes of a game. */
  get heroPictures(): string {
    return import.meta.env.VITE_HERO_PICTURES_ORIGIN || 'https://game.gtimg.cn'
  },

  /** Posters of films, when the service for their lines has some. */
  get filmPosters(): string {
    return import.meta.env.VITE_FILM_POSTERS_ORIGIN ?? ''
  },

  /** The address that fills erased parts of pictures. */
  get inpaint(): string {
    return import.meta.env.VITE_INPAINT_ADDRESS || `${ServiceOrigins.gateway}/api/v1/inpaint`
  },

  /** Where finished live photos lie when the service names them without a host. */
  get livePhotoResults(): string {
    return import.meta.env.VITE_LIVE_PHOTO_RESULTS_ORIGIN || ServiceOrigins.gateway
  },

  /** The product's web site, with the legal documents. */
  get site(): string {
    return import.meta.env.VITE_SITE_ORIGIN || location.origin
  },

  /** Answers with the request that it got: the HTTP debugger's first address lies there. */
  get echo(): string {
    return import.meta.env.VITE_ECHO_ORIGIN || `${location.origin}/echo`
  },

  /** Where events are counted. */
  get receiver(): string {
    return import.meta.env.VITE_RECEIVER_ORIGIN || location.origin
  },
}

/** What names the app and each function to the functions gateway. The local server knows them by these words. */
export const FunctionKeys = {
  app: import.meta.env.VITE_FUNCTIONS_APP_KEY || 'tessel',
  currency: import.meta.env.VITE_CURRENCY_FUNCTION_KEY || 'currency',
}

/** The number that a translation service gave the app. The local server asks for none. */
export function translationAppId(): string {
  return import.meta.env.VITE_TRANSLATION_APP_ID ?? ''
}

/** The domain of an object storage that holds uploaded avatars, when the account service uses one. */
export function avatarStorageDomain(): string {
  return setting(import.meta.env.VITE_AVATAR_STORAGE_DOMAIN, '')
}

/** Whether the app is known to QQ; its sign-in isn't offered otherwise. */
export function isQqLoginConfigured(): boolean {
  return setting(import.meta.env.VITE_QQ_APP_ID, '') !== ''
}

/** Puts today's product name in place of its former spellings in texts from the backend. */
export function adaptLegacyAppName(text: string): string {
  const formerNames = import.meta.env.VITE_LEGACY_APP_NAMES ?? ''
  return formerNames === '' ? text : text.replace(new RegExp(formerNames, 'g'), 'Tessel')
}
