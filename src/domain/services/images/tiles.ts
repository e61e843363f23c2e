interface Size {
  readonly width: number
  readonly height: number
}

/** Where texts stand that cover a picture whichever way they are turned, seen from its middle. Odd rows are shifted. */
export function watermarkPlaces(picture: Size, cell: Size): { x: number; y: number }[] {
  const reach = Math.hypot(picture.width, picture.height) / 2
  const rows = Math.ceil(reach / cell.height)
  const columns = Math.ceil(reach / cell.width) + 1
  return Array.from({ length: 2 * rows + 1 }, (_, at) => at - rows).flatMap((row) =>
    Array.from({ length: 2 * columns + 1 }, (_, at) => ({
      x: (at - columns + (row % 2 === 0 ? 0 : 0.5)) * cell.width,
      y: row * cell.height,
    })),
  )
}

/** Where a length is cut into parts that are as equal as whole pixels allow: the ends of all of them. */
export function cuts(length: number, parts: number): number[] {
  return Array.from({ length: parts + 1 }, (_, at) => Math.round((at * length) / parts))
}

/** The largest part in the middle of a picture that has the shape of a frame. */
export function filling(picture: Size, frame: Size): Size & { left: number; top: number } {
  const scale = Math.max(frame.width / picture.width, frame.height / picture.height)
  const width = Math.min(picture.width, Math.round(frame.width / scale))
  const height = Math.min(picture.height, Math.round(frame.height / scale))
  return {
    left: Math.round((picture.width - width) / 2),
    top: Math.round((picture.height - height) / 2),
    width,
    height,
  }
}

/** The place of a whole picture in the middle of a frame. */
export function fitting(picture: Size, frame: Size): Size & { left: number; top: number } {
  const scale = Math.min(frame.width / picture.width, frame.height / picture.height)
  const width = Math.max(1, Math.round(picture.width * scale))
  const height = Math.max(1, Math.round(picture.height * scale))
  return {
    left: Math.round((frame.width - width) / 2),
    top: Math.round((frame.height - height) / 2),
    width,
    height,
  }
}

/** Pictures below or beside one another: all as wide, or as high, as the largest of them. */
export function lineUp(pictures: readonly Size[], direction: 'down' | 'across', gap: number) {
  const side = direction === 'down' ? 'width' : 'height'
  const along = direction === 'down' ? 'height' : 'width'
  const common = Math.max(...pictures.map((picture) => picture[side]))
  let end = 0
  const places = pictures.map((picture) => {
    const length = Math.max(1, Math.round((picture[along] * common) / picture[side]))
    const start = end
    end += length + gap
    return direction === 'down'
      ? { left: 0, top: start, width: common, height: length }
      : { left: start, top: 0, width: length, height: common }
  })
  const length = end - gap
  return { places, width: direction === 'down' ? common : length, height: direction === 'down' ? length : common }
}
