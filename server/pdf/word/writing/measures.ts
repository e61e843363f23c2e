/** Word counts in twentieths of a point. */
export const twips = (points: number) => Math.round(20 * points)

/** For widths and heights, which Word takes no negative ones of: texts may reach over each other. */
export const extent = (points: number) => Math.max(0, twips(points))
