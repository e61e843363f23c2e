/** Things that appear in several pictures, drawn around 0, 0. */

import {
  area,
  at,
  ball,
  base,
  block,
  cord,
  deep,
  dot,
  framed,
  lettering,
  light,
  line,
  rect,
  solid,
  type Tone,
} from './clay'

/** Round bars as stand-ins for lines of text, from x, y downwards. */
export const textLines = (x: number, y: number, widths: readonly number[], colour = '#E9CDB5', gap = 14, weight = 7) =>
  widths
    .map((width, index) => line(colour, weight, `M${x + weight / 2} ${y + index * gap}H${x + width - weight / 2}`))
    .join('')

/** A sheet of paper, 92 × 116, with a folded corner. */
export const sheet = (content = '', tone: Tone = 'white') =>
  solid(tone, 'M-36-58H22L46-34V48A10 10 0 0 1 36 58H-36A10 10 0 0 1-46 48V-48A10 10 0 0 1-36-58Z') +
  area(deep(tone), 'M22-58V-42A8 8 0 0 0 30-34H46Z') +
  content

/** A coloured strip with lettering. */
export const label = (text: string, tone: Tone, width = 62, height = 30) =>
  block(tone, width, height, 9, 4) + lettering(text, height * 0.46)

/**
 * Sky, sun, far hill and near hill, painted in that order. Positions are fractions of half the
 * size, so the view fills any frame around 0, 0. At 158 by 100 the sun has radius 12 and sits near
 * 33, -20.
 */
export const landscape = (width: number, height: number, sky = '#BFE0FF') => {
  // Half the size, used as the distance from the middle to each edge. Both must be above zero, as
  // some path numbers are parted only by their minus sign.
  const [x, y] = [width / 2, height / 2]
  return (
    rect(sky, -x, -y, width, height) +
    dot('#FFC94A', x * 0.42, -y * 0.4, Math.min(width, height) * 0.12) +
    area(
      '#7FD896',
      `M${-x} ${y * 0.5}L${-x * 0.45}${-y * 0.2}Q${-x * 0.34}${-y * 0.32} ${-x * 0.22}${-y * 0.18}L${x * 0.6} ${y}H${-x}Z`,
    ) +
    area(
      '#46B56B',
      `M${-x * 0.4} ${y}L${x * 0.34} ${y * 0.14}Q${x * 0.46} 0 ${x * 0.58} ${y * 0.14}L${x} ${y * 0.6}V${y}Z`,
    )
  )
}

/** A photo in a white frame. */
export const photo = (width = 112, height = 88, content = landscape(width - 14, height - 14)) =>
  block('white', width, height, 12) + framed(width - 14, height - 14, 7, content)

/** A phone, 78 × 138, with its screen filled by the content. */
export const phone = (content = '', screen = '#FFF6EC', tone: Tone = 'ink') =>
  block(tone, 78, 138, 17) +
  framed(66, 126, 12, rect(screen, -33, -63, 66, 126) + content) +
  rect(deep(tone), -9, -59, 18, 5, 2.5)

/** A window with a coloured title bar. */
export const page = (width = 132, height = 100, content = '', tone: Tone = 'orange') => {
  // The title bar takes the top 21 units and its dots sit at half of that, 10.5. The content comes
  // last and is placed from the middle of the whole window, so it has to start below `-y + 21` to
  // leave the bar visible.
  const [x, y] = [width / 2, height / 2]
  return (
    block('white', width, height, 13) +
    framed(width, height, 13, rect(`url(#${tone})`, -x, -y, width, 21)) +
    ['#FFF', '#FFFFFFB0', '#FFFFFF70']
      .map((colour, index) => dot(colour, -x + 13 + index * 10, -y + 10.5, 3))
      .join('') +
    content
  )
}

/**
 * The triangle reaches further right than left, which puts its centre of mass close to 0. The
 * stroke in the same colour rounds the corners and adds 0.11 of the size all round: 2.2 for size
 * 20.
 */
export const playMark = (size: number, colour = '#FFF') =>
  `<path d="M${-size * 0.32} ${-size * 0.5}L${size * 0.5} 0L${-size * 0.32} ${size * 0.5}Z" fill="${colour}" stroke="${colour}" stroke-width="${size * 0.22}" stroke-linejoin="round"/>`

/**
 * The mark follows the radius, so 24 gives a mark of about 17.
 */
export const playButton = (radius = 24, tone: Tone = 'orange') => ball(tone, radius) + playMark(radius * 0.72)

/** A strip of film with holes above and below. */
export const film = (width = 136, height = 96, content = landscape(width - 14, height - 38), tone: Tone = 'ink') => {
  // As many holes as fit at a step of 17: a width of 136 gives 7, with raw positions from -57 to
  // 45.
  const holes = Array.from({ length: Math.floor((width - 12) / 17) }, (_, index) => -width / 2 + 11 + index * 17)
  // Half of the leftover width, added to each hole to centre the row. For 136 it is 1.5, so the
  // holes span -55.5 to 55.5.
  const start = (width - 22 - (holes.length - 1) * 17 - 9) / 2
  return (
    block(tone, width, height, 12) +
    framed(width - 14, height - 38, 5, content) +
    holes
      .map(
        (x) =>
          rect('#FFF6ECD0', x + start, -height / 2 + 6, 9, 7, 2) +
          rect('#FFF6ECD0', x + start, height / 2 - 13, 9, 7, 2),
      )
      .join('')
  )
}

/**
 * `heights` are full bar heights and must be above zero. `gap` runs from centre to centre, so the
 * defaults leave 5 between bars. An empty list draws nothing.
 */
export const waveform = (heights: readonly number[], colour: string, weight = 7, gap = 12) =>
  heights
    .map((height, index) => {
      // Centres the row on 0: six bars with a gap of 14 run from -35 to 35.
      const x = (index - (heights.length - 1) / 2) * gap
      return line(colour, weight, `M${x} ${-height / 2}V${height / 2}`)
    })
    .join('')

/**
 * Beam, stems and both heads form one closed outline, so `solid` gets the pair as a single shape.
 */
export const note = (tone: Tone = 'orange') =>
  solid(tone, 'M-12-34L26-42Q32-43 32-37V12A13 10.5 0 1 1 20 3V-20L-2-15V26A13 10.5 0 1 1-14 17V-30Q-14-33.5-12-34Z')

/**
 * The handle comes first so that the ring covers its inner end. The content lies between the glass
 * and the upper ring, which hides anything from 25.5 to 36.5 away from the centre; keep content
 * within 25.5.
 */
export const magnifier = (tone: Tone = 'orange', glass = '#DDF0FFD8', content = '') =>
  at(0, 4, line(deep('ink'), 15, 'M26 26L46 46')) +
  line(base('ink'), 15, 'M26 26L46 46') +
  at(0, 4, `<circle r="31" fill="none" stroke="${deep(tone)}" stroke-width="11"/>`) +
  `<circle r="31" fill="${glass}"/>${content}<circle r="31" fill="none" stroke="url(#${tone})" stroke-width="11"/>` +
  line('#FFFFFFC0', 5, 'M-18-9A20 20 0 0 1-8-18')

/** A pencil pointing down and left, 96 long. */
export const pencil = (tone: Tone = 'orange') =>
  at(
    0,
    0,
    area(deep(tone), 'M-9-48H13V24L2 48L-9 24Z') +
      area('#FFE1C2', 'M-11 22H11L2 46Q0 49-2 46Z') +
      area('#50352A', 'M-4.2 38H4.2L2 46Q0 49-2 46Z') +
      rect(`url(#${tone})`, -11, -36, 22, 60) +
      rect('#FFFFFF50', -4, -36, 7, 60) +
      rect('#E9E4E0', -11, -42, 22, 9) +
      area('#FF8496', 'M-11-41V-48Q-11-56-3-56H3Q11-56 11-48V-41Z'),
    38,
  )

/**
 * Drawn upright, with the metal sleeve ending at y 12 where the bristles begin, and tilted as a
 * whole at the end. Change the parts in upright coordinates.
 */
export const brush = (tone: Tone = 'orange') =>
  at(
    0,
    0,
    area(`url(#${tone})`, 'M-6 0L-5-50Q-4-60 0-60Q4-60 5-50L6 0Z') +
      rect('#E9E4E0', -8, -3, 16, 15, 3) +
      rect('#C9C0B9', -8, 6, 16, 4) +
      area('url(#ink)', 'M-9 12H9Q12 27 0 41Q-1 33-6 28Q-11 21-9 12Z'),
    38,
  )

/**
 * The same wheel is painted twice, the darker copy 4 lower to give thickness, with the hub discs
 * on top.
 */
export const gear = (tone: Tone = 'grey', radius = 26) => {
  // Eight teeth at steps of 45 degrees close the full turn; changing the number means changing the
  // step.
  const teeth = Array.from({ length: 8 }, (_, index) => {
    // A tooth spans 0.56 to 1.06 of the radius, and the disc of 0.82 hides its root. With radius
    // 26 about 6 units stick out.
    const tooth = rect('currentColor', -radius * 0.2, -radius * 1.06, radius * 0.4, radius * 0.5, radius * 0.1)
    return `<g transform="rotate(${index * 45})">${tooth}</g>`
  }).join('')
  // Setting `color` on the group feeds each `currentColor` inside, so one string of teeth serves
  // both copies.
  const wheel = (colour: string) => `<g color="${colour}">${teeth}${dot('currentColor', 0, 0, radius * 0.82)}</g>`
  return (
    at(0, 4, wheel(deep(tone))) +
    wheel(base(tone)) +
    dot(light(tone), 0, 0, radius * 0.56) +
    dot(deep(tone), 0, 0, radius * 0.3)
  )
}

/**
 * `size` is the distance from the centre to a tip, so the sparkle is twice as wide.
 */
export const sparkle = (size: number, colour = '#FFC23A') => {
  // `t` places the control points near the centre, which bends the sides inwards. A larger share
  // makes the sparkle plumper.
  const [s, t] = [size, size * 0.16]
  return area(colour, `M0${-s}Q${t}${-t} ${s} 0Q${t} ${t} 0 ${s}Q${-t} ${t} ${-s} 0Q${-t}${-t} 0${-s}Z`)
}

/** Sparkles strewn over a picture. */
export const glints = (...places: readonly (readonly [x: number, y: number, size: number, colour: string])[]) =>
  places.map(([x, y, size, colour]) => at(x, y, sparkle(size, colour))).join('')

/**
 * Gives only the points joined by `L`; the caller adds the opening `M` and the closing `Z`.
 */
const starPath = (radius: number) =>
  Array.from({ length: 10 }, (_, index) => {
    // Even points are tips and odd ones the notches between them: 30 and 16.2 for radius 30.
    const reach = index % 2 === 0 ? radius : radius * 0.54
    // Steps of 36 degrees, turned back a quarter so that the first tip points up.
    const angle = (index * Math.PI) / 5 - Math.PI / 2
    return `${(Math.cos(angle) * reach).toFixed(1)} ${(Math.sin(angle) * reach).toFixed(1)}`
  }).join('L')

export const star = (tone: Tone = 'yellow', radius = 30, depth = 5) => {
  const path = `M${starPath(radius)}Z`
  // The stroke rounds the tips and widens the star by 0.15 of the radius, 4.5 for radius 30, so it
  // reaches beyond `radius`.
  const round = (fill: string) =>
    `<path d="${path}" fill="${fill}" stroke="${fill}" stroke-width="${radius * 0.3}" stroke-linejoin="round"/>`
  // Dark copy below, coloured star above it, then a smaller pale one without a stroke, which
  // leaves a coloured rim.
  return (
    at(0, depth, round(deep(tone))) +
    round(base(tone)) +
    at(0, -radius * 0.05, `<path d="${path}" fill="${light(tone)}" opacity="0.7"/>`, 0, 0.82)
  )
}

export const heart = (tone: Tone = 'pink', depth = 4) =>
  solid(tone, 'M0 22C-30 2-26-20-12-20C-5-20-1-16 0-11C1-16 5-20 12-20C26-20 30 2 0 22Z', depth)

/**
 * `size` is half the width, and the stroke grows with it. Size 10 runs from -10, 0 through -2.5, 7
 * to 10, -7.
 */
export const check = (size = 9, colour = '#FFF') =>
  line(colour, size * 0.56, `M${-size} 0L${-size * 0.25} ${size * 0.7}L${size}${-size * 0.7}`)
export const plus = (size = 9, colour = '#FFF') => line(colour, size * 0.56, `M${-size} 0H${size}M0${-size}V${size}`)
/**
 * The barbs start at 0.2 of the size and meet at the lower end of the shaft.
 */
export const down = (size = 9, colour = '#FFF') =>
  line(colour, size * 0.56, `M0${-size}V${size}M${-size * 0.8} ${size * 0.2}L0 ${size}L${size * 0.8} ${size * 0.2}`)

/** An arrow to the right, 46 long. */
export const arrow = (tone: Tone = 'orange') =>
  solid(tone, 'M-20-7H2V-14Q2-20 7-16L24-3Q27 0 24 3L7 16Q2 20 2 14V7H-20Q-24 7-24 3V-3Q-24-7-20-7Z', 4)

/** Two arrows that chase each other. */
export const turnAround = (tone: Tone = 'orange', radius = 22) => {
  // Returns a function of the colour, so each arrow can be drawn dark and bright. Both dark copies
  // are painted before the bright ones, or one arrow's shadow could fall on the other.
  const half = (turn: number) => {
    // An arc of about 135 degrees, anticlockwise from the right over the top; 0.7 stands for the
    // cosine of 45 degrees.
    const end = `M${radius} 0A${radius} ${radius} 0 0 0${-radius * 0.7}${-radius * 0.7}`
    const head = `M${-radius * 0.95}${-radius * 1.1}L${-radius * 0.78}${-radius * 0.62}L${-radius * 0.28}${-radius * 0.62}`
    return (colour: string) => `<g transform="rotate(${turn})">${line(colour, 9, end + head)}</g>`
  }
  return at(0, 4, half(0)(deep(tone)) + half(180)(deep(tone))) + half(0)(base(tone)) + half(180)(base(tone))
}

/**
 * The features are drawn for a radius of 34 and scaled from there, to about 0.56 for radius 19.
 * `smile` is declared further down, which works because a default is read at the call; calling
 * `face` while this module is still loading, above that line, would throw.
 */
export const face = (tone: Tone = 'yellow', radius = 34, features = smile) =>
  ball(tone, radius) + at(0, 0, features, 0, radius / 34)

const smile =
  dot('#50352A', -12, -5, 4.2) +
  dot('#50352A', 12, -5, 4.2) +
  line('#50352A', 4, 'M-11 9Q0 20 11 9') +
  dot('#FF849690', -21, 6, 5) +
  dot('#FF849690', 21, 6, 5)

/** Head and shoulders, cut by the frame it stands in. */
export const person = (shirt: Tone = 'orange', hair = '#50352A', skin = '#FFD9B8') =>
  area(`url(#${shirt})`, 'M-36 52Q-36 20 0 20Q36 20 36 52Z') +
  rect('#F2BF97', -8, 8, 16, 18, 8) +
  area(hair, 'M-23 2Q-27-32 0-32Q27-32 23 2Q22 9 18 8H-18Q-22 9-23 2Z') +
  `<ellipse cy="-5" rx="18" ry="20" fill="${skin}"/>` +
  area(hair, 'M-19-8Q-17-27 2-27Q18-26 19-8Q6-9 1-18Q-5-9-19-8Z') +
  dot('#50352A', -7, -2, 2.2) +
  dot('#50352A', 7, -2, 2.2) +
  line('#C96A4A', 2.4, 'M-5 6Q0 10 5 6')

/**
 * The ring at 0.74 of the radius frames the mark, whose size also follows the radius, so a long
 * mark would run across the ring.
 */
export const coin = (mark: string, tone: Tone = 'yellow', radius = 26) =>
  ball(tone, radius, 6) +
  `<circle r="${radius * 0.74}" fill="none" stroke="${deep(tone)}" stroke-opacity="0.55" stroke-width="2.5"/>` +
  lettering(mark, radius * 0.78, deep(tone), 2)

/**
 * The shackle ends at y -4 and the body begins at -8, so the body, painted later, hides the ends.
 */
export const lock = (tone: Tone = 'orange') =>
  at(0, -20, line('#9E938B', 10, 'M-15 16V-2A15 15 0 0 1 15-2V16')) +
  at(0, 14, block(tone, 56, 44, 12)) +
  dot('#FFF', 0, 10, 6) +
  line('#FFF', 5, 'M0 12V23')

/**
 * The mark is laid over the shield around 0, 0; another one can replace the check.
 */
export const shield = (tone: Tone = 'green', mark = check(13)) =>
  solid(tone, 'M0-40Q16-28 34-28Q38-28 38-24V0Q38 28 0 44Q-38 28-38 0V-24Q-38-28-34-28Q-16-28 0-40Z') + mark

/**
 * Both hands are one stroke that bends at the centre, so they join without a pin.
 */
export const clock = (tone: Tone = 'orange', radius = 30) =>
  ball(tone, radius) +
  dot('#FFFBF5', 0, 0, radius * 0.76) +
  line('#50352A', radius * 0.13, `M0${-radius * 0.44}V0L${radius * 0.32} ${radius * 0.2}`)

export const drop = (tone: Tone = 'blue') =>
  solid(tone, 'M0-34C10-18 24-5 24 11A24 24 0 0 1-24 11C-24-5-10-18 0-34Z') +
  line('#FFFFFFA0', 5, 'M-13 12A13 13 0 0 0-4 23')

/**
 * The blades cross near y -5, where the last dot covers the crossing. The handles follow the
 * blades to hide their lower ends, each with a dark ring 3 below the bright one.
 */
export const scissors = (tone: Tone = 'orange') =>
  line('#9E938B', 8, 'M-12 12L22-36M12 12L-22-36') +
  line('#E9E4E0', 5, 'M-11 9L21-36M11 9L-21-36') +
  ['-17', '17']
    .map(
      (x) =>
        `<circle cx="${x}" cy="28" r="12" fill="none" stroke="${deep(tone)}" stroke-width="9"/><circle cx="${x}" cy="25" r="12" fill="none" stroke="${base(tone)}" stroke-width="9"/>`,
    )
    .join('') +
  dot('#50352A', 0, -4, 3.5)

/**
 * The tail hangs up to 15 below `height`, at the lower left. Keep the height above 32, as at 32
 * `-y + 16` becomes 0 and would fuse with the number before it. The width needs at least 50 for
 * the tail and the corner beside it.
 */
export const bubble = (tone: Tone, width = 74, height = 52, content = '') => {
  const [x, y] = [width / 2, height / 2]
  return (
    solid(
      tone,
      `M${-x + 16}${-y}H${x - 16}Q${x}${-y} ${x}${-y + 16}V${y - 16}Q${x} ${y} ${x - 16} ${y}H${-x + 34}L${-x + 18} ${y + 13}Q${-x + 14} ${y + 15} ${-x + 14} ${y + 10}V${y}Q${-x} ${y - 2}${-x} ${y - 18}V${-y + 16}Q${-x}${-y} ${-x + 16}${-y}Z`,
      4,
    ) + content
  )
}

/** A square code of nine by nine cells, drawn `size` wide. */
export const code = (size = 80, colour = '#50352A', accent = '#FF6A2A') => {
  // Nine steps of 1.2 cells make 10.8, so an eleventh of the size fits the pattern into it. For 80
  // a cell is about 7.3.
  const cell = size / 11
  // A fixed pattern. Three corners of three by three stay empty, because the eyes are drawn there.
  const rows = [
    '...#.#...',
    '.....#...',
    '...##....',
    '#.##.#.##',
    '.#..#..#.',
    '##.#..##.',
    '...##.#.#',
    '...#..##.',
    '....#.#.#',
  ]
  // A square of 1.1 in a step of 1.2 leaves a thin gap. Marks whose column and row add up to a
  // multiple of 5 take the accent, such as column 2 in row 3.
  const cells = rows.flatMap((row, y) =>
    [...row].map((mark, x) =>
      mark === '#'
        ? rect(
            (x + y) % 5 === 0 ? accent : colour,
            (x - 4.5) * cell * 1.2,
            (y - 4.5) * cell * 1.2,
            cell * 1.1,
            cell * 1.1,
            cell * 0.35,
          )
        : '',
    ),
  )
  // Takes the upper left cell of a corner, counted from the middle: -4.5 is the first column or
  // row and 1.5 the seventh.
  const eye = (x: number, y: number) =>
    `<rect x="${(x + 0.45) * cell * 1.2}" y="${(y + 0.45) * cell * 1.2}" width="${cell * 2.45}" height="${cell * 2.45}" rx="${cell * 0.7}" fill="none" stroke="${colour}" stroke-width="${cell * 0.9}"/>${rect(accent, (x + 1) * cell * 1.2, (y + 1) * cell * 1.2, cell * 1.15, cell * 1.15, cell * 0.3)}`
  return cells.join('') + eye(-4.5, -4.5) + eye(1.5, -4.5) + eye(-4.5, 1.5)
}

export const palette = (tone: Tone = 'cream') =>
  solid(
    tone,
    'M0-42C30-42 50-24 50 0C50 16 38 20 26 18C14 16 10 22 14 30C18 38 10 42 0 42C-28 42-50 24-50 0S-28-42 0-42Z',
  ) +
  dot(base('orange'), -26, -6, 9) +
  dot(base('yellow'), -12, -24, 9) +
  dot(base('green'), 12, -25, 9) +
  dot(base('blue'), 30, -8, 9) +
  dot(base('purple'), -20, 18, 9)

/**
 * The side lines end at 0.72 of the radius because the circle of 0.86 is about 0.74 wide at that
 * height; longer ones would stick out.
 */
export const globe = (tone: Tone = 'blue', radius = 40) =>
  ball(tone, radius) +
  `<g fill="none" stroke="#FFF" stroke-width="${radius * 0.09}" stroke-opacity="0.85"><ellipse rx="${radius * 0.42}" ry="${radius * 0.86}"/><path d="M${-radius * 0.86} 0H${radius * 0.86}M${-radius * 0.72}${-radius * 0.44}H${radius * 0.72}M${-radius * 0.72} ${radius * 0.44}H${radius * 0.72}"/><circle r="${radius * 0.86}"/></g>`

export const envelope = (tone: Tone = 'orange') =>
  block(tone, 96, 68, 12) +
  area(light(tone), 'M-44-30H44L6 4Q0 9-6 4Z') +
  line(deep(tone), 3, 'M-42-28L-6 4Q0 9 6 4L42-28')

/**
 * The holder's arc has radius 25 and the capsule is 16 to each side, which keeps a gap between
 * them.
 */
export const microphone = (tone: Tone = 'orange') =>
  line('#9E938B', 6, 'M-25-4V2A25 25 0 0 0 25 2V-4M0 28V42M-16 43H16') +
  at(0, -14, block(tone, 32, 56, 16)) +
  line('#FFFFFFA0', 4, 'M-6-28H6M-6-18H6M-6-8H6')

/**
 * The pot is painted last to hide the foot of the stem, which reaches 2 below its rim.
 */
export const plant = (pot: Tone = 'orange') =>
  line(deep('green'), 5, 'M0 2V-30M0-6Q-12-12-16-22M0-10Q12-16 16-28') +
  area('url(#green)', 'M0-24Q-14-38 0-60Q14-38 0-24Z') +
  area('url(#green)', 'M-12-18Q-32-20-34-42Q-12-40-12-18Z') +
  area('url(#green)', 'M12-22Q32-26 32-48Q12-44 12-22Z') +
  solid(pot, 'M-19 0H19L14 27Q13 31 9 31H-9Q-13 31-14 27Z', 4)

export const eraser = () =>
  block('pink', 42, 68, 12) + rect('#FFF6EC', -21, 12, 42, 22, 8) + rect('#FFFFFF60', -13, -24, 7, 30, 3.5)

/**
 * The width includes both round ends. For 62 by 34 the straight part runs from -14 to 14 and the
 * ends have radius 17. The width must not be less than the height.
 */
const pill = (width: number, height: number) => {
  const [x, r] = [width / 2 - height / 2, height / 2]
  return `M${-x}${-r}H${x}A${r} ${r} 0 0 1 ${x} ${r}H${-x}A${r} ${r} 0 0 1 ${-x}${-r}Z`
}

/** Two links of a chain, 112 wide. */
export const chain = (first: Tone = 'orange', second: Tone = 'blue') =>
  at(-25, 0, cord(first, 12, pill(62, 34))) +
  at(25, 0, cord(second, 12, pill(62, 34))) +
  at(-25, 0, line(base(first), 12, 'M14-17A17 17 0 0 1 31 0'))

/**
 * Ticks start 14 from the left end and stand 11 apart; a length of 150 gets 11 of them.
 */
export const ruler = (tone: Tone = 'yellow', length = 150) =>
  block(tone, length, 38, 9) +
  Array.from({ length: Math.floor((length - 20) / 11) }, (_, index) => {
    const x = -length / 2 + 14 + index * 11
    // Ticks 0, 3, 6 and so on are long and reach y -2, the others stop at -9.
    return line(deep('ink'), 3.2, `M${x}-17V${index % 3 === 0 ? -2 : -9}`)
  }).join('')

/**
 * One path holds all the ridges, so they share colour and weight. The main arches have radii 14
 * and 26, so a weight close to 12 would close the gap between them.
 */
export const fingerprint = (colour: string, weight = 5) =>
  line(
    colour,
    weight,
    'M-26 12V0A26 26 0 0 1 26 0V14M-15 26Q-14 14-14 0A14 14 0 0 1 14 0Q14 18 9 32M-3 34Q0 20 0 0M-22-24A33 33 0 0 1 20-26M-28 26Q-27 24-27 22M22 28Q24 24 25 20',
  )

/** Arrow heads pressing towards each other along a line. */
export const squeeze = (distance: number, tone: Tone = 'orange') =>
  at(-distance, 0, arrow(tone)) + at(distance, 0, arrow(tone), 180)

/**
 * The grip ends just inside the plate, which is painted over it to hide the joint.
 */
export const stamp = (tone: Tone = 'orange') =>
  solid(tone, 'M-12-4Q-8-18-14-28A16 16 0 1 1 14-28Q8-18 12-4Z', 0) +
  at(0, 8, block(tone, 72, 26, 9)) +
  at(0, 27, block('ink', 60, 8, 3, 2))

/**
 * Each ray is drawn upright and turned around the centre. Rays run from 1.42 to 1.72 of the
 * radius, so the sun needs far more room than `radius` suggests: about 31 for 18, before the
 * stroke's ends.
 */
export const sun = (tone: Tone = 'yellow', radius = 18) =>
  Array.from({ length: 8 }, (_, index) =>
    at(0, 0, line(base(tone), radius * 0.3, `M0${-radius * 1.42}V${-radius * 1.72}`), index * 45),
  ).join('') + ball(tone, radius, 4)
