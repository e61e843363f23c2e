export type ToolDeliveryStatus = 'prototype' | 'readyForReview' | 'published'
export type ToolPageKind = 'standard' | 'premium'
export type ToolExecutionMode = 'local' | 'remote' | 'platform'
export type ToolWorkflow = 'custom' | 'editor' | 'converter' | 'analyzer' | 'generator' | 'extractor' | 'comparator'

/** A rounded Material icon by its name in that set, such as `code_rounded`. `npm run icons` makes its picture. */
export type ToolIconName = `${string}_rounded`

/** One entry of the tool catalog. Lists that show a user's own marks copy it with `isFavorite`, `isRecent` and `rating`. */
export interface ToolItem {
  readonly id: string
  readonly title: string
  readonly category: string
  /** '/tool/' followed by the id. */
  readonly route: string
  /** Accent colour as CSS text. White icons stand on it. */
  readonly color: string
  readonly icon: ToolIconName
  /** Prototypes can be opened by id, but no list offers them. */
  readonly deliveryStatus: ToolDeliveryStatus
  /** Premium tools have the richer page header and a badge in the library. */
  readonly pageKind: ToolPageKind
  readonly executionMode: ToolExecutionMode
  readonly workflow: ToolWorkflow
  /** The wave in which the tool was added; the newest tools have the highest number. */
  readonly batch: number
  readonly isFavorite: boolean
  readonly isRecent: boolean
  /** The user's own 1 to 5, or 0 for none. */
  readonly rating: number
}

/** The tools of one category, as home and the tool library list them. */
export interface ToolCategory {
  readonly name: string
  readonly count: number
  readonly color: string
  readonly icon: ToolIconName
  readonly tools: readonly ToolItem[]
}
