/** Illustrations of the developer, encoding and design tools, by tool id. */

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
  chain,
  check,
  code,
  fingerprint,
  gear,
  glints,
  globe,
  heart,
  label,
  landscape,
  lock,
  magnifier,
  page,
  pencil,
  phone,
  playButton,
  sheet,
  shield,
  sparkle,
  star,
  textLines,
} from '../things'
import { scene } from './scene'

const cube = (text: string, tone: Tone, size: number) =>
  block(tone, size, size, size * 0.26, 8) + lettering(text, size * 0.38)

const funnel =
  solid('orange', 'M-62-34H62Q70-34 66-26L20 22V52Q20 56 16 58L-14 68Q-20 70-20 64V22L-66-26Q-70-34-62-34Z', 5) +
  rect('#FFFFFF50', -50, -24, 100, 8, 4)

const laptop =
  block('ink', 146, 96, 13, 2) + rect('#9CCBFF', -62, -38, 124, 76, 6) + at(0, 54, block('grey', 176, 12, 6, 4))

const plane =
  area(light('orange'), 'M-52-6L52-42L14 44L-6 12Z') +
  area(deep('orange'), 'M-6 12L52-42L-14 40Z') +
  area(base('orange'), 'M-52-6L52-42L-22 4Z') +
  area(light('orange'), 'M-6 12L52-42L14 44Z')

const medal =
  area(deep('orange'), 'M-14 8L-20 44L-2 34L-2 8Z') +
  area(base('orange'), 'M14 8L20 44L2 34L2 8Z') +
  ball('yellow', 23, 4) +
  star('orange', 9, 2)

const noise = Array.from({ length: 196 }, (_, index) => {
  const chance = Math.abs(Math.sin((index + 1) * 12.9898) * 43758.5453) % 1
  const colour = [base('purple'), light('purple'), deep('purple'), '#FFFFFF', base('blue')][Math.floor(chance * 5)]
  return rect(colour ?? '#FFF', -70 + (index % 14) * 10, -70 + Math.floor(index / 14) * 10, 10, 10)
}).join('')

const node = (x: number, y: number, tone: Tone, radius = 15) => at(x, y, ball(tone, radius, 4))

export const developer: Readonly<Record<string, Picture>> = {
  'base-codec-center': scene(
    'purple',
    lift(88, 134, cube('64', 'purple', 106), -5),
    lift(176, 158, cube('32', 'orange', 70), 6),
    lift(164, 72, cube('01', 'green', 58), -7),
    glints([62, 48, 12, base('yellow')]),
  ),
  'hash-digest-center': scene(
    'orange',
    lift(84, 56, cube('A', 'blue', 42), -14),
    lift(130, 42, sheet(textLines(-28, -24, [30, 54, 54, 40])), 8, 0.5),
    lift(120, 116, funnel),
    lift(122, 196, block('purple', 92, 34, 14) + lettering('#6A4', 15, light('yellow'))),
    glints([190, 72, 12, base('yellow')], [48, 150, 9, base('purple')]),
  ),
  'url-analysis-center': scene(
    'blue',
    lift(
      118,
      106,
      page(
        172,
        130,
        at(
          0,
          -22,
          rect('#F3E4D6', -74, -11, 148, 22, 11) +
            dot(base('green'), -62, 0, 5) +
            textLines(-50, 0, [84], '#C9A98C', 14, 6),
        ) + textLines(-72, 14, [60, 92, 44], '#E9CDB5', 16),
        'blue',
      ),
    ),
    lift(158, 168, chain('orange', 'yellow'), -24, 0.98),
  ),
  'ip-subnet-center': scene(
    'green',
    lift(120, 122, cord('grey', 7, 'M0-30V24M-66 52V34Q-66 24-56 24H56Q66 24 66 34V52M0 24V52', 3)),
    lift(120, 78, globe('blue', 46)),
    ...(['orange', 'green', 'purple'] as const).map((tone, index) =>
      lift(
        54 + index * 66,
        176,
        block(tone, 54, 42, 12) +
          line('#FFFFFFC0', 5, 'M-14-6H4M-14 7H4') +
          dot('#FFF', 15, -6, 3.5) +
          dot('#FFF', 15, 7, 3.5),
      ),
    ),
    glints([196, 56, 11, base('yellow')]),
  ),
  'regex-center': scene(
    'yellow',
    lift(112, 108, block('purple', 172, 116, 22, 8) + lettering('/.*/', 46, '#FFF', 1.8), -4),
    lift(98, 182, block('yellow', 78, 28, 10, 4) + textLines(-26, 0, [52], '#DB9413', 10, 7)),
    lift(180, 162, magnifier('orange', '#FFFFFF90', check(12, base('green'))), 0, 0.86),
  ),
  'user-agent-center': scene(
    'blue',
    lift(106, 104, laptop + globe('orange', 27)),
    lift(186, 146, phone(at(0, -4, gear('orange', 17)) + textLines(-20, 30, [40, 26], '#E9CDB5', 12, 6)), 6, 0.74),
    glints([196, 58, 11, base('yellow')], [40, 184, 9, base('green')]),
  ),
  'qr-generator-center': scene(
    'orange',
    lift(104, 116, phone(at(0, -6, code(52)) + at(0, 42, rect(base('orange'), -22, -7, 44, 14, 7))), -6, 1.26),
    lift(184, 154, block('white', 72, 72, 17) + code(54, base('blue'), base('purple')), 8),
    glints([186, 66, 17, base('yellow')], [44, 56, 10, base('purple')]),
  ),
  'http-debugger': scene(
    'purple',
    lift(
      108,
      130,
      page(
        168,
        122,
        textLines(-68, -18, [50, 96], '#E9CDB5', 17) + at(-32, 34, label('200', 'green', 72, 32)),
        'purple',
      ),
    ),
    lift(178, 74, plane, 0, 0.92),
  ),
  'browser-fingerprint': scene(
    'blue',
    lift(112, 110, page(168, 146, at(0, 14, fingerprint(base('orange'), 5.5), 0, 1.22), 'blue'), -3),
    lift(188, 166, shield('green'), 0, 0.84),
    glints([204, 60, 11, base('yellow')]),
  ),
  'jsonpath-query': scene(
    'yellow',
    lift(
      120,
      114,
      block('ink', 184, 136, 26, 8) +
        at(-70, 0, lettering('{', 68, light('yellow'), 1.2)) +
        at(70, 0, lettering('}', 68, light('yellow'), 1.2)),
    ),
    line('#FFFFFF50', 5, 'M84 112L120 88L156 78M120 88L156 112'),
    line(base('orange'), 7, 'M84 112L120 138L154 146'),
    node(84, 112, 'cream', 13) +
      node(120, 88, 'grey', 9) +
      node(156, 78, 'grey', 8) +
      node(156, 112, 'grey', 8) +
      node(120, 138, 'orange', 10) +
      node(154, 146, 'orange', 14),
    at(84, 112, lettering('$', 13, deep('orange'), 2)),
    glints([204, 40, 11, base('orange')]),
  ),
  'json-schema-validator': scene(
    'green',
    lift(
      106,
      114,
      sheet(
        at(-22, -34, lettering('{}', 20, base('orange'), 2)) +
          [-8, 12, 32]
            .map(
              (y, index) =>
                at(-28, y, ball((['green', 'green', 'yellow'] as const)[index] ?? 'green', 7, 0) + check(3.4)) +
                textLines(-14, y, [[44, 34, 48][index] ?? 40], '#E9CDB5', 14, 7),
            )
            .join(''),
      ),
      -5,
      1.38,
    ),
    lift(182, 158, shield('green')),
    glints([188, 58, 12, base('yellow')]),
  ),
  'x509-certificate-parser': scene(
    'yellow',
    lift(
      112,
      106,
      `${block('cream', 176, 126, 14, 7)}<rect x="-78" y="-53" width="156" height="106" rx="8" fill="none" stroke="#E5B98F" stroke-width="3"/>${textLines(-42, -30, [84], base('orange'), 16, 9)}${textLines(-58, -8, [116, 92], '#E5B98F', 16, 6)}`,
      -3,
    ),
    lift(72, 160, medal, 0, 1.15),
    lift(178, 158, lock('blue'), 0, 1.05),
  ),
  'css-animation-generator': scene(
    'pink',
    lift(120, 120, page(184, 144, '', 'purple')),
    line('#E5B98F', 5, 'M48 164Q78 34 108 164Q136 44 164 104'),
    `<g opacity="0.3">${at(78, 100, ball('orange', 17, 0))}</g><g opacity="0.55">${at(108, 150, ball('orange', 17, 0))}</g>`,
    lift(168, 112, ball('orange', 27)),
    ...(['yellow', 'green', 'blue'] as const).map((tone, index) =>
      lift(62 + index * 58, 194, solid(tone, 'M0-15L15 0L0 15L-15 0Z', 3)),
    ),
  ),
  'clip-path-generator': scene(
    'blue',
    `<rect x="36" y="36" width="168" height="168" rx="18" fill="none" stroke="${base('blue')}" stroke-opacity="0.6" stroke-width="4" stroke-dasharray="10 9" stroke-linecap="round"/>`,
    `<clipPath id="hexagon"><path d="M0-78L70-38V38L0 78L-70 38V-38Z"/></clipPath>`,
    lift(
      120,
      120,
      `${area('#2C70C4', 'M0-72L70-32V44L0 84L-70 44V-32Z')}<g clip-path="url(#hexagon)">${landscape(146, 160)}</g>${line('#FFF', 5, 'M0-78L70-38V38L0 78L-70 38V-38Z')}`,
    ),
    ...[
      [120, 42],
      [190, 82],
      [190, 158],
      [120, 198],
      [50, 158],
      [50, 82],
    ].map(([x = 0, y = 0]) => lift(x, y, ball('orange', 10, 3) + dot('#FFF', 0, 0, 4))),
  ),
  'noise-texture-generator': scene(
    'purple',
    lift(146, 88, block('orange', 116, 116, 22, 7), 10),
    lift(108, 124, block('white', 146, 146, 26, 8) + framed(132, 132, 20, noise), -4),
    lift(190, 178, ball('orange', 25) + sparkle(15, '#FFF')),
    glints([44, 34, 10, base('yellow')]),
  ),
  'icon-search': scene(
    'yellow',
    lift(76, 78, block('orange', 74, 74, 21, 6) + heart('white', 3)),
    lift(160, 78, block('blue', 74, 74, 21, 6) + star('yellow', 18, 3)),
    lift(76, 162, block('green', 74, 74, 21, 6) + lettering('<>', 26)),
    lift(160, 162, block('purple', 74, 74, 21, 6) + playButton(19, 'white')),
    lift(164, 166, magnifier('ink', '#FFFFFF70'), 0, 1.1),
  ),
  'icon-maker': scene(
    'orange',
    lift(
      110,
      118,
      `${block('orange', 152, 152, 40, 10)}<g fill="none" stroke="#FFF" stroke-opacity="0.45" stroke-width="2.5" stroke-dasharray="6 6"><circle r="54"/><path d="M0-72V72M-72 0H72"/></g>${star('white', 33, 5)}`,
      -4,
    ),
    lift(186, 152, pencil('blue'), 0, 1.22),
    glints([202, 50, 12, base('yellow')]),
  ),
}
