/** Word counts in twentieths of a point. */
export const twips = (points: number) => Math.round(20 * points)

/** For widths and heights, which Word takes no negative ones of: texts may reach over each other. */
export const extent = (points: number) => Math.max(0, twips(points))

/** The borders of the texts, from the upper left corner of the page. */
export interface Area {
  readonly left: number
  readonly top: number
  readonly right: number
  readonly bottom: number
}
