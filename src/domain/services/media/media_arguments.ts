import { parseReal, roundHalfAway } from '@/core/number_text'
import type { MediaArguments } from './media_model'
import { encodableSize } from './video_size'

export type Options = ReturnType<typeof optionsOf>

/** Reads what an operation was told: the default when it is absent or no number, the bound when it is out of range. */
export function optionsOf(given: MediaArguments = {}) {
  const read = (
    name: keyof MediaArguments,
    fallback: number,
    least: number,
    most: number,
    round = (x: number) => x,
  ) => {
    const value = parseReal(String(given[name]))
    return Number.isFinite(value) ? Math.min(most, Math.max(least, round(Number(value)))) : fallback
  }
  const number = (name: keyof MediaArguments, fallback: number, least: number, most: number) =>
    read(name, fallback, least, most)
  const integer = (name: keyof MediaArguments, fallback: number, least: number, most: number) =>
    read(name, fallback, least, most, roundHalfAway)
  return {
    given,
    number,
    integer,
    range: () => {
      const start = number('startSeconds', 0, 0, 86_400)
      return { start, end: number('endSeconds', start + 1, start + 0.01, 86_400) }
    },
    colours: () => ({
      brightness: number('brightness', 0, -1, 1),
      contrast: number('contrast', 1, 0, 2),
      saturation: number('saturation', 1, 0, 3),
    }),
    /** Where nobody chose one, the picture may take as much as the source's. */
    videoBitrate: (source = 0) =>
      integer('videoBitrate', Math.min(20_000_000, Math.max(1_200_000, roundHalfAway(source))), 100_000, 20_000_000),
    size: () => encodableSize({ width: integer('width', 720, 2, 10_000), height: integer('height', 1280, 2, 10_000) }),
  }
}
