import type { ToolIconName } from './tool_item'

/** One entry of the directory of recommended websites. */
export interface WebsiteItem {
  readonly id: string
  readonly name: string
  readonly description: string
  readonly category: string
  readonly url: string
  readonly color: string
  readonly icon: ToolIconName
}
