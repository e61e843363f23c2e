/** Kept in the catalog for stored ids, but neither offered nor opened. */
export const excludedToolIds: ReadonlySet<string> = new Set(['ppt-generator', 'buyer-show'])

export const ohosHiddenToolIds: ReadonlySet<string> = new Set([
  'emoji-sticker-maker',
  'emoji-template',
  'colorful-avatar',
  'live-avatar',
  'lottery-results',
  'scan-to-pdf',
])

/** Members of a merged centre that are offered beside it. */
export const visibleMergedMemberIds: ReadonlySet<string> = new Set([
  'length-converter',
  'temperature-converter',
  'data-size-converter',
  'speed-converter',
  'area-converter',
  'volume-converter',
])
