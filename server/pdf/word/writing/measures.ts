/** Word counts in twentieths of a point. */
export const twips = (points: number) => Math.round(20 * points)

/** And so much finer in the places of pictures. */
export const emu = (points: number) => Math.round(12_700 * points)

/** For widths and heights, which Word takes no negative ones of: texts may reach over each other. */
export const extent = (points: number) => Math.max(0, twips(points))

/** Word sets a line of text into the lower part of its height: so much of this is above the foot of the letters. */
export const aboveLine = 0.8
