/** Illustrations of the everyday, writing and document tools, by tool id. */

import { cat } from '../brand'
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
  lift,
  light,
  line,
  type Picture,
  rect,
  solid,
  type Tone,
} from '../clay'
import {
  bubble,
  down,
  drop,
  glints,
  label,
  magnifier,
  pencil,
  person,
  phone,
  ruler,
  sheet,
  star,
  textLines,
  turnAround,
} from '../things'
import { scene } from './scene'

const gauge =
  ball('white', 72, 7) +
  line(base('green'), 13, 'M-50 18A53 53 0 0 1-37-38') +
  line(base('yellow'), 13, 'M-24-47A53 53 0 0 1 24-47') +
  line(base('orange'), 13, 'M37-38A53 53 0 0 1 50 18') +
  area(base('ink'), 'M-6 4L28-32L8 10Z') +
  dot(base('ink'), 0, 6, 11) +
  dot('#FFF', 0, 6, 4)

const waves = line(base('green'), 9, 'M-23-10A33 33 0 0 1 23-10M-12 4A18 18 0 0 1 12 4') + dot(base('green'), 0, 20, 7)

const swatches = (['purple', 'blue', 'green', 'yellow', 'orange'] as const).map((tone, index) =>
  lift(96, 186, at(0, -66, block(tone, 50, 148, 13) + rect('#FFFFFFD8', -17, -62, 34, 22, 6)), -34 + index * 25),
)

const thermometer =
  rect('#FFF', -11, -52, 22, 84, 11) +
  dot('#FFF', 0, 34, 20) +
  rect(base('orange'), -4, -24, 8, 60, 4) +
  dot(base('orange'), 0, 34, 13) +
  line('#C9C0B9', 3, 'M16-38H24M16-24H24M16-10H24')

const pump =
  line('#9E938B', 9, 'M42 20H56Q64 20 64 30V42Q64 52 73 52T82 42V-14L64-34') +
  at(0, 66, block('ink', 112, 16, 7, 4)) +
  block('orange', 84, 132, 16) +
  at(0, -30, block('white', 60, 42, 9, 0) + lettering('¥', 24, base('orange'), 2)) +
  at(0, 30, drop('cream'), 0, 0.72)

const barrel =
  block('blue', 62, 78, 10) +
  rect('#FFFFFF70', -31, -20, 62, 5) +
  rect('#FFFFFF70', -31, 16, 62, 5) +
  at(0, 0, drop('yellow'), 0, 0.36)

const clapper =
  at(0, 18, block('ink', 132, 84, 13)) +
  at(
    0,
    -34,
    framed(
      132,
      26,
      7,
      rect('#FFF6EC', -66, -13, 132, 26) +
        [-70, -34, 2, 38].map((x) => area(base('ink'), `M${x} 13L${x + 16}-13H${x + 34}L${x + 18} 13Z`)).join(''),
    ),
    -9,
  ) +
  textLines(-48, 6, [60, 88, 44], '#FFFFFF70', 16, 7)

const helmet =
  ball('cream', 50, 6) +
  area(base('ink'), 'M-50-2Q-48-10-44-12H44Q48-10 50-2L50 4H-50Z') +
  solid('green', 'M-56-4Q-56-60 0-60Q56-60 56-4Q56 0 52 0H-52Q-56 0-56-4Z', 5) +
  line(light('green'), 6, 'M-34-26Q-24-44-6-46') +
  dot('#452D22', -18, 18, 5) +
  dot('#452D22', 18, 18, 5) +
  line('#452D22', 4.5, 'M-10 33Q0 40 10 33')

const sliders =
  block('white', 66, 92, 15) +
  [-24, 0, 24]
    .map(
      (y, index) =>
        line('#E9CDB5', 6, `M-20 ${y}H20`) +
        dot(base((['orange', 'blue', 'green'] as const)[index] ?? 'orange'), [10, -10, 4][index] ?? 0, y, 8),
    )
    .join('')

const portrait = (ground: Tone, shirt: Tone, hair: string) =>
  block(ground, 76, 76, 20) + framed(76, 76, 20, at(0, 8, person(shirt, hair)))

const letterBlock = (letter: string, tone: Tone, size = 84) =>
  block(tone, size, size, 22, 8) + lettering(letter, size * 0.5)

const board =
  line('#9E938B', 8, 'M-30 50L-44 92M30 50L44 92M0 50V84') +
  at(0, -62, block('orange', 168, 13, 6, 3)) +
  block('white', 152, 112, 10) +
  at(-34, 0, ball('blue', 27, 3) + area(base('orange'), 'M0 0V-27A27 27 0 0 1 23 14Z')) +
  [26, 42, 34, 58]
    .map((height, index) =>
      rect(
        base((['green', 'yellow', 'purple', 'orange'] as const)[index] ?? 'green'),
        10 + index * 15,
        30 - height,
        10,
        height,
        3,
      ),
    )
    .join('')

const spreadsheet =
  block('white', 156, 122, 15) +
  framed(
    156,
    122,
    15,
    rect('url(#green)', -78, -61, 156, 30) + rect('#8DE3A350', -78, -31, 40, 92) + rect('#FFC23A70', -38, -1, 116, 30),
  ) +
  line('#E9CDB5', 3.5, 'M-76-1H76M-76 29H76M-38-29V59M20-29V59')

export const everyday: Readonly<Record<string, Picture>> = {
  'download-speed-test': scene(
    'green',
    lift(114, 106, gauge),
    lift(178, 172, ball('blue', 28) + down(13)),
    glints([206, 52, 11, base('yellow')], [34, 176, 9, base('orange')]),
  ),
  // Beside the measured speed.
  'download-speed-test-status': scene(
    'blue',
    lift(108, 120, phone(waves), -7, 1.1),
    lift(174, 170, ball('orange', 30) + down(14)),
    glints([196, 62, 11, base('yellow')], [34, 172, 9, base('green')]),
  ),
  'coin-flip': scene(
    'yellow',
    lift(160, 136, ball('grey', 47, 8) + lettering('1', 38, deep('grey'), 2.3), 14),
    lift(
      94,
      130,
      `${ball('yellow', 60, 9)}<circle r="46" fill="none" stroke="${deep('yellow')}" stroke-opacity="0.5" stroke-width="3.5"/>${star('orange', 22, 4)}`,
      -12,
    ),
    lift(130, 48, cord('orange', 9, 'M-54 10Q0-36 54 12M56-12L55 13L30 12')),
    glints([40, 52, 10, base('purple')], [208, 196, 10, base('orange')]),
  ),
  'color-atlas': scene(
    'purple',
    ...swatches,
    lift(96, 186, ball('ink', 11, 3) + dot('#FFF', 0, 0, 4)),
    glints([46, 46, 11, base('yellow')]),
  ),
  'unit-conversion-center': scene(
    'blue',
    lift(94, 150, ruler('yellow', 160), -24),
    lift(176, 132, thermometer, 10, 1.12),
    lift(92, 74, ball('blue', 35, 6) + at(0, 0, turnAround('white', 15), 0, 0.95)),
    glints([150, 38, 11, base('orange')], [206, 206, 8, base('green')]),
  ),
  'oil-price': scene(
    'orange',
    lift(172, 160, barrel),
    lift(92, 118, pump, 0, 1.12),
    glints([196, 54, 12, base('yellow')], [30, 60, 9, base('green')]),
  ),
  'movie-line-search': scene(
    'purple',
    lift(104, 96, clapper, -5),
    lift(150, 168, bubble('orange', 100, 54, textLines(-32, -9, [64, 42], '#FFF', 17, 8))),
    lift(196, 72, magnifier('yellow'), 0, 0.62),
    glints([34, 184, 10, base('yellow')]),
  ),
  'peace-face-codes': scene(
    'green',
    lift(98, 118, helmet, -4, 1.12),
    lift(182, 138, sliders, 5),
    glints([184, 54, 12, base('yellow')], [36, 188, 9, base('orange')]),
  ),
  'avatar-gallery': scene(
    'pink',
    lift(76, 76, portrait('yellow', 'orange', '#62443A'), -3),
    lift(164, 76, portrait('blue', 'cream', '#E09A3A'), 3),
    lift(76, 164, block('green', 76, 76, 20) + framed(76, 76, 20, at(0, 8, cat, 0, 0.38)), 3),
    lift(164, 164, portrait('purple', 'yellow', '#A0522D'), -3),
    lift(204, 196, ball('orange', 23) + down(10)),
  ),
  'color-recognition-game': scene(
    'blue',
    lift(
      114,
      116,
      block('white', 160, 160, 28, 8) +
        [-46, 0, 46]
          .flatMap((y) =>
            [-46, 0, 46].map((x) =>
              at(
                x,
                y,
                x === 46 && y === 0
                  ? rect('#FFB48A', -19, -19, 38, 38, 10)
                  : rect(base('orange'), -19, -19, 38, 38, 10),
              ),
            ),
          )
          .join(''),
    ),
    lift(168, 122, magnifier('purple', '#FFFFFF00'), 0, 1),
    glints([38, 34, 10, base('yellow')]),
  ),

  'english-text-center': scene(
    'blue',
    lift(82, 134, letterBlock('A', 'blue', 104), -6),
    lift(172, 152, letterBlock('a', 'orange', 78), 7),
    lift(162, 70, turnAround('green', 22)),
    glints([58, 48, 12, base('yellow')]),
  ),
  'text-line-center': scene(
    'green',
    lift(
      108,
      116,
      block('white', 138, 160, 20, 7) +
        (['orange', 'yellow', 'green', 'blue', 'purple'] as const)
          .map((tone, index) => line(base(tone), 15, `M-48 ${-52 + index * 26}H${-26 + index * 18}`))
          .join(''),
      -3,
    ),
    lift(190, 126, block('ink', 48, 92, 22) + line('#FFF', 7, 'M-10-12L0-24L10-12M0-22V24M-10 14L0 26L10 14')),
    glints([186, 48, 12, base('yellow')]),
  ),
  'rich-text-editor': scene(
    'orange',
    lift(106, 126, sheet(textLines(-30, -14, [60, 44, 60, 30], '#E9CDB5', 16)), -3, 1.36),
    lift(
      112,
      62,
      block('ink', 136, 42, 14) +
        at(-42, 0, lettering('B', 18, '#FFF', 2.8)) +
        `<g transform="skewX(-12)">${lettering('I', 18, light('yellow'), 2)}</g>` +
        at(42, -2, lettering('U', 15) + line('#FFF', 3, 'M-9 14H9')),
    ),
    lift(184, 148, pencil('orange'), 0, 1.15),
  ),
  'markdown-editor': scene(
    'blue',
    lift(
      148,
      130,
      sheet(
        at(-22, -32, lettering('#', 20, base('orange'), 2.1)) +
          textLines(-4, -32, [34], base('orange'), 16, 8) +
          textLines(-32, -8, [62, 50, 62, 36], '#E9CDB5', 16),
      ),
      6,
      1.25,
    ),
    lift(80, 94, block('ink', 108, 74, 18, 7) + at(-21, 0, lettering('M', 32, '#FFF', 2.2)) + at(30, 0, down(15)), -6),
    glints([46, 176, 11, base('yellow')], [204, 44, 10, base('purple')]),
  ),
  'ppt-generator': scene(
    'orange',
    lift(120, 112, board),
    glints([214, 96, 12, base('yellow')], [34, 188, 10, base('purple')]),
  ),
  'csv-center': scene(
    'green',
    lift(112, 108, spreadsheet, -4),
    lift(164, 174, label('CSV', 'orange', 96, 46), 3),
    glints([202, 60, 12, base('yellow')]),
  ),
}
