/** Illustrations of the picture tools, by tool id. */

import {
  area,
  at,
  ball,
  base,
  block,
  deep,
  dot,
  framed,
  lettering,
  lift,
  light,
  line,
  type Picture,
  rect,
  solid,
  type Tone,
} from '../clay'
import {
  chain,
  down,
  eraser,
  face,
  glints,
  heart,
  label,
  landscape,
  pencil,
  person,
  photo,
  scissors,
  squeeze,
  stamp,
  textLines,
} from '../things'
import { scene } from './scene'

const dropper =
  solid('orange', 'M-13-56Q-13-70 0-70Q13-70 13-56V-32H-13Z', 0) +
  at(0, -28, block('ink', 44, 12, 6, 3)) +
  area('#FFFFFFF0', 'M-10-20H10V24L0 44L-10 24Z') +
  area(base('pink'), 'M-10 4H10V24L0 44L-10 24Z')

const easel =
  line('#B97F5C', 9, 'M-34 40L-54 96M34 40L54 96M0-76V-60') +
  block('white', 156, 116, 12) +
  line(base('orange'), 10, 'M-54 24Q-36-40-14-4T22-14') +
  line(base('blue'), 10, 'M-6 32Q14 8 30 26T58 16') +
  dot(base('yellow'), 46, -30, 12) +
  at(0, 63, block('cream', 168, 11, 5, 3))

const checkers = (width: number, height: number) =>
  rect('#FFF', -width / 2, -height / 2, width, height) +
  Array.from({ length: Math.ceil(height / 14) }, (_, y) =>
    Array.from({ length: Math.ceil(width / 28) }, (_, x) =>
      rect('#DDD5CE', -width / 2 + x * 28 + (y % 2) * 14, -height / 2 + y * 14, 14, 14),
    ).join(''),
  ).join('')

const camera =
  at(-22, -42, block('ink', 40, 18, 7, 0)) +
  block('ink', 134, 88, 20, 7) +
  rect(base('orange'), -67, -24, 134, 10) +
  ball('white', 35, 0) +
  ball('blue', 26, 0) +
  dot(deep('blue'), 0, 0, 15) +
  dot('#FFFFFFC0', -8, -9, 6) +
  dot(light('yellow'), 50, -33, 5)

const pin = solid('orange', 'M0 34C-14 14-22 6-22-8A22 22 0 0 1 22-8C22 6 14 14 0 34Z') + dot('#FFF', 0, -8, 8)

const ripples = Array.from({ length: 9 }, (_, index) =>
  line('#62443A60', 4.5, `M${-66 + index * 10}-60Q${-48 + index * 10}-30 ${-66 + index * 10} 0T${-66 + index * 10} 60`),
).join('')

const mark = `<g opacity="0.82">${lettering('TM', 12, '#FFF', 1.8)}</g>`

const ring = (['orange', 'yellow', 'green', 'blue', 'purple', 'pink'] as const)
  .map((tone, index) => at(0, 0, line(base(tone), 17, 'M-31-64A71 71 0 0 1 31-64'), index * 60))
  .join('')

const option = (tone: Tone, content: string) => ball(tone, 21, 4) + content

export const images: Readonly<Record<string, Picture>> = {
  'image-color-picker-center': scene(
    'pink',
    lift(104, 106, photo(158, 126), -5),
    ...(['orange', 'yellow', 'green', 'blue'] as const).map((tone, index) =>
      lift(46 + index * 35, 190, ball(tone, 14, 4)),
    ),
    lift(178, 96, dropper, 36, 1.15),
  ),
  'drawing-board': scene(
    'yellow',
    lift(116, 108, easel),
    lift(188, 146, pencil('purple'), 0, 1.1),
    glints([200, 44, 11, base('orange')]),
  ),
  'image-batch-resize': scene(
    'orange',
    lift(96, 92, photo(146, 116)),
    lift(176, 150, photo(92, 76)),
    lift(88, 182, photo(62, 52)),
    lift(190, 64, ball('orange', 25) + line('#FFF', 5.5, 'M-4 4L-12 12M-13 3V13H-3M4-4L12-12M13-3V-13H3')),
  ),
  'emoji-sticker-maker': scene(
    'yellow',
    lift(
      110,
      114,
      ball('white', 80, 0) +
        area(deep('white'), 'M74 30Q40 34 34 74Q62 62 74 30Z') +
        face(
          'yellow',
          62,
          at(-12, -6, heart('orange', 0), 0, 0.3) +
            at(12, -6, heart('orange', 0), 0, 0.3) +
            area('#62443A', 'M-14 7H14Q13 22 0 22Q-13 22-14 7Z') +
            area(base('pink'), 'M-7 18Q0 12 7 18Q4 22 0 22Q-4 22-7 18Z'),
        ),
      -6,
    ),
    lift(190, 172, ball('pink', 25) + line('#FFF', 6, 'M-11 0H11M0-11V11')),
    lift(196, 58, heart('orange'), 12, 0.8),
    glints([36, 44, 11, base('purple')]),
  ),
  'colorful-avatar': scene(
    'pink',
    lift(
      118,
      116,
      ball('white', 82, 7) +
        ring +
        framed(118, 118, 59, rect('#FFF4E4', -59, -59, 118, 118) + at(0, 10, person('purple', '#D65B70'), 0, 1.36)),
    ),
    glints([204, 50, 14, base('yellow')], [36, 190, 11, base('orange')]),
  ),
  'live-avatar': scene(
    'blue',
    lift(
      98,
      122,
      block('white', 132, 156, 26, 7) +
        framed(
          114,
          138,
          19,
          rect(light('blue'), -57, -69, 114, 138) +
            at(
              0,
              16,
              person('green', '#62443A') +
                rect('#452D22', -17, -8, 14, 11, 5) +
                rect('#452D22', 3, -8, 14, 11, 5) +
                line('#452D22', 2.5, 'M-4-4H4'),
              0,
              1.42,
            ),
        ),
    ),
    lift(190, 70, option('orange', line('#FFF', 5, 'M-10 2Q0 12 10 2'))),
    lift(200, 122, option('green', dot('#FFF', -7, 0, 4.5) + dot('#FFF', 7, 0, 4.5))),
    lift(190, 174, option('purple', area('#FFF', 'M-12 6Q-12-12 0-12Q12-12 12 6Q6 0 0-4Q-6 0-12 6Z'))),
  ),
  'image-eraser': scene(
    'purple',
    lift(
      108,
      112,
      photo(176, 144, landscape(162, 130) + at(-14, 30, `<g opacity="0.75">${lettering('TM', 34)}</g>`)),
      -3,
    ),
    lift(176, 138, eraser(), 34, 1.1),
    glints([200, 48, 17, base('yellow')], [174, 34, 8, base('orange')], [40, 200, 9, base('purple')]),
  ),
  'monochrome-matting': scene(
    'green',
    lift(
      112,
      114,
      block('white', 156, 166, 22, 7) +
        framed(
          140,
          150,
          15,
          checkers(140, 150) + rect(base('green'), -70, -75, 70, 150) + at(0, 22, person('orange'), 0, 1.66),
        ) +
        line('#FFF', 5, 'M0-74V-32'),
    ),
    lift(190, 150, scissors('purple'), -28, 1.08),
  ),
  'image-exif-tool': scene(
    'blue',
    lift(106, 92, camera),
    lift(
      150,
      166,
      block('white', 122, 64, 15) + at(-40, 0, pin, 0, 0.66) + textLines(-18, -15, [62, 44, 56], '#E9CDB5', 15),
      4,
    ),
    glints([198, 50, 11, base('yellow')], [38, 176, 10, base('purple')]),
  ),
  'image-moire-removal': scene(
    'blue',
    lift(
      116,
      106,
      block('ink', 172, 136, 20, 7) +
        framed(
          152,
          116,
          11,
          `${landscape(152, 116)}<svg x="-76" y="-58" width="76" height="116" viewBox="-76 -58 76 116">${ripples}</svg>`,
        ) +
        line('#FFF', 5, 'M0-58V58'),
    ),
    lift(116, 164, ball('orange', 20, 4) + line('#FFF', 5, 'M-6-6L-12 0L-6 6M6-6L12 0L6 6')),
    glints([202, 44, 14, base('yellow')]),
  ),
  'gif-editor': scene(
    'green',
    lift(140, 82, photo(122, 94, rect(light('pink'), -54, -40, 108, 80)), 10),
    lift(122, 98, photo(128, 100, rect(light('yellow'), -57, -43, 114, 86)), 3),
    lift(102, 118, photo(136, 106, rect(light('blue'), -61, -46, 122, 92) + at(0, 8, face('orange', 27))), -5),
    lift(156, 180, label('GIF', 'purple', 92, 46), 4),
    lift(204, 130, scissors('orange'), 18, 0.62),
  ),
  'image-merge': scene(
    'blue',
    lift(118, 72, photo(150, 82)),
    lift(
      118,
      168,
      photo(
        150,
        82,
        rect(light('orange'), -68, -34, 136, 68) +
          dot('#FFF4D0', 0, 8, 20) +
          area(base('purple'), 'M-68 10Q-30-6 0 12T68 8V34H-68Z'),
      ),
    ),
    lift(118, 120, ball('orange', 24) + line('#FFF', 6, 'M-11 0H11M0-11V11')),
    glints([212, 62, 11, base('yellow')]),
  ),
  'image-watermark': scene(
    'pink',
    lift(
      108,
      120,
      photo(
        172,
        148,
        landscape(158, 134) +
          [-44, 0, 44].flatMap((y, row) => [-52, 0, 52].map((x) => at(x + (row % 2) * 14, y, mark, -24))).join(''),
      ),
      -3,
    ),
    lift(178, 84, stamp('orange'), 12, 1.12),
  ),
  'image-compress': scene(
    'orange',
    lift(120, 106, photo(116, 142, landscape(102, 128))),
    lift(120, 106, squeeze(76, 'orange')),
    lift(120, 192, block('green', 92, 26, 13, 4) + line('#FFFFFF70', 8, 'M-32 0H32') + line('#FFF', 8, 'M-32 0H-6')),
    glints([196, 40, 12, base('yellow')], [44, 44, 9, base('purple')]),
  ),
  'live-photo-parser': scene(
    'pink',
    lift(118, 100, photo(158, 138, landscape(144, 124, '#CDE6FF')), 4),
    lift(
      76,
      64,
      `${ball('white', 25, 4) + dot(base('orange'), 0, 0, 6)}<g fill="none" stroke="${base('orange')}" stroke-width="3"><circle r="11"/><circle r="17.5" stroke-dasharray="3 3.87"/></g>`,
    ),
    lift(110, 178, chain('orange', 'yellow'), -14, 0.92),
    lift(190, 160, ball('green', 25) + down(11)),
  ),
}
