/** Illustrations of the video and sound tools, by tool id. */

import {
  area,
  at,
  ball,
  base,
  block,
  cord,
  dot,
  framed,
  lettering,
  lift,
  light,
  line,
  type Picture,
  rect,
} from '../clay'
import {
  arrow,
  chain,
  check,
  down,
  eraser,
  face,
  film,
  glints,
  landscape,
  microphone,
  note,
  phone,
  playButton,
  playMark,
  plus,
  squeeze,
  stamp,
  sun,
  waveform,
} from '../things'
import { scene } from './scene'

/**
 * Painted from the bottom up: the dark disc of radius 66, three faint grooves, the orange label,
 * then the white hole. The grooves at 54, 45 and 36 have to stay between the label's 24 and the
 * rim's 66, or the label would cover them.
 */
const record = `${ball('ink', 66, 6)}<g fill="none" stroke="#FFFFFF30" stroke-width="2.5"><circle r="54"/><circle r="45"/><circle r="36"/></g>${ball('orange', 24, 0)}${dot('#FFF', 0, 0, 6)}`

/**
 * The band is a half circle of radius 66 with short straight ends that stop at y 26. The cups come
 * after it and are centred at y 34, so they hide those ends; drawn first, they would have the band
 * running across them.
 */
const headphones =
  cord('purple', 14, 'M-66 26V4A66 66 0 0 1 66 4V26') +
  at(-62, 34, block('orange', 36, 62, 16)) +
  at(62, 34, block('orange', 36, 62, 16))

/**
 * The stand starts at y 50, while the casing, 118 high, reaches down to 59. Because the casing is
 * painted later, it covers the joint. The screen of 158 by 100 leaves a border of 9 on each side,
 * and the landscape gets the same size as its frame so that no edge stays bare.
 */
const monitor =
  line('#9E938B', 14, 'M0 50V74') +
  at(0, 80, block('grey', 84, 12, 6, 3)) +
  block('ink', 176, 118, 17, 5) +
  framed(158, 100, 10, landscape(158, 100))

/**
 * The purple rectangle has exactly the size of the screen that `phone` draws, so it replaces the
 * default screen colour. The content is added last and lies on the pale wave; its coordinates
 * count from the middle of the screen, which ends at 33 sideways and 63 up and down.
 */
const shortVideo = (content: string) =>
  phone(rect(base('purple'), -33, -63, 66, 126) + area('#FFFFFF22', 'M-33 20Q0-20 33 10V63H-33Z') + content)

/**
 * Three dots in a column at the right and two caption lines at the lower left, placed for the
 * screen of `shortVideo`. The middle stays free for a play mark.
 */
const social =
  at(22, 8, dot('#FFF', 0, 0, 4.5) + dot('#FFF', 0, 14, 4.5) + dot('#FFF', 0, 28, 4.5)) +
  line('#FFFFFFB0', 5, 'M-23 40H2M-23 50H-6')

/**
 * Each pair holds a tone and half the height of its bar, since the line runs from minus `reach` to
 * `reach`. Orange, at index 1, gives `M-37-34V34`, a bar 68 high. Only the minus sign parts the
 * first two numbers, so `reach` must stay above zero. The bars stand 25 apart from -62 to 63, and
 * `as const` keeps the tones as literal types instead of plain strings.
 */
const bars = (
  [
    ['yellow', 16],
    ['orange', 34],
    ['pink', 46],
    ['purple', 24],
    ['blue', 40],
    ['green', 18],
  ] as const
)
  .map(([tone, reach], index) => line(base(tone), 11, `M${-62 + index * 25}${-reach}V${reach}`))
  .join('')

/**
 * Within a scene, later things cover earlier ones, so a play button must follow its film. Whoever
 * passes `film` its own content must size it to the opening, which is 14 narrower and 38 lower
 * than the strip: 176 by 128 needs 162 by 90. Parts that touch share numbers too: the brightness
 * slider's filled part starts at -70 and is 92 long, so its knob sits at 22.
 */
export const media: Readonly<Record<string, Picture>> = {
  'screen-record': scene(
    'blue',
    lift(118, 98, monitor),
    lift(180, 152, ball('white', 31, 6) + dot('#E5432D', 0, 0, 18) + dot('#FFFFFF60', -6, -6, 5)),
    lift(60, 60, block('ink', 58, 25, 12, 0) + dot('#FF5A44', -17, 0, 5) + at(9, 0, lettering('REC', 9))),
    glints([42, 182, 10, base('yellow')]),
  ),
  'video-extract-audio': scene(
    'orange',
    lift(108, 98, film(172, 124), -5),
    lift(108, 98, playButton(27)),
    lift(150, 172, block('white', 124, 58, 20) + waveform([12, 26, 38, 20, 32, 16], base('purple'), 7, 14)),
    lift(198, 76, note('yellow'), 8, 0.96),
    glints([40, 176, 11, base('blue')]),
  ),
  'vocal-separator': scene(
    'purple',
    lift(82, 104, record),
    line(base('green'), 8, 'M148 82Q160 62 178 60') + line(base('blue'), 8, 'M150 130Q162 152 178 154'),
    lift(190, 66, microphone('green'), 10, 0.86),
    lift(188, 160, note('blue'), 4, 0.98),
    lift(82, 194, block('white', 104, 30, 15, 4) + waveform([8, 14, 18, 10, 16, 12, 8], base('orange'), 5, 11)),
  ),
  'audio-denoise': scene(
    'orange',
    lift(120, 100, headphones, 0, 1.1),
    lift(
      120,
      132,
      block('white', 112, 62, 20) +
        at(-29, 0, waveform([36, 14, 40, 22], '#C9C0B9', 5, 9)) +
        line(base('green'), 7, 'M-2 0Q7-20 16 0T34 0T46-6'),
    ),
    lift(120, 192, ball('green', 17, 4) + check(8)),
    glints([120, 62, 13, base('yellow')], [206, 44, 9, base('purple')]),
  ),
  'audio-waveform': scene(
    'purple',
    lift(116, 112, block('ink', 180, 128, 24, 8) + line('#FFFFFF24', 3, 'M-76 0H76M-76-32H76M-76 32H76') + bars),
    lift(192, 170, note('orange'), 6, 1),
    glints([204, 48, 11, base('yellow')]),
  ),
  'video-merge': scene(
    'green',
    lift(74, 100, film(108, 92), -7),
    lift(
      166,
      124,
      film(
        108,
        92,
        rect(light('orange'), -47, -27, 94, 54) +
          dot('#FFF4D0', 0, 4, 15) +
          area(base('purple'), 'M-47 10Q-20-4 0 10T47 6V27H-47Z'),
      ),
      7,
    ),
    lift(120, 116, ball('orange', 26) + plus(11)),
    lift(120, 194, block('orange', 150, 16, 8, 4) + rect('#FFFFFF80', -64, -3, 128, 5, 2.5)),
  ),
  'video-reverse': scene(
    'blue',
    lift(122, 126, film(178, 124, landscape(164, 86))),
    lift(122, 126, ball('orange', 33, 6) + at(9, 0, playMark(15), 180) + at(-10, 0, playMark(15), 180)),
    lift(122, 46, cord('orange', 10, 'M62 18Q40-14-8-12Q-36-10-56 10M-60-14L-58 12L-32 12')),
  ),
  'video-compress': scene(
    'purple',
    lift(120, 108, film(124, 124, landscape(110, 86))),
    lift(120, 108, playButton(24)),
    lift(120, 108, squeeze(80, 'purple')),
    lift(120, 194, block('green', 92, 26, 13, 4) + line('#FFFFFF70', 8, 'M-32 0H32') + line('#FFF', 8, 'M-32 0H-10')),
  ),
  'video-to-gif': scene(
    'yellow',
    lift(92, 84, film(136, 102), -5),
    lift(92, 84, playButton(21, 'purple')),
    lift(
      162,
      160,
      block('white', 106, 84, 18) +
        at(-22, 2, face('yellow', 19)) +
        at(26, 2, lettering('GIF', 14, base('orange'), 2.2)),
    ),
    lift(74, 168, arrow('orange'), 24, 1.1),
    glints([198, 54, 12, base('orange')]),
  ),
  'video-watermark': scene(
    'green',
    lift(108, 128, film(176, 124, landscape(162, 86) + at(-36, 26, `<g opacity="0.85">${lettering('TM', 20)}</g>`))),
    lift(170, 84, stamp('purple'), 10, 1.14),
    glints([48, 44, 11, base('yellow')]),
  ),
  'video-brightness': scene(
    'yellow',
    lift(
      112,
      122,
      film(176, 128, landscape(162, 90) + rect('#1E1430A0', -81, -45, 81, 90) + line('#FFF', 4, 'M0-45V45')),
    ),
    lift(184, 62, sun('yellow', 23)),
    lift(
      112,
      200,
      rect('#E5B98F', -70, -5, 140, 10, 5) + rect(base('orange'), -70, -5, 92, 10, 5) + at(22, 0, ball('white', 13, 4)),
    ),
  ),
  'short-video-parser': scene(
    'pink',
    lift(106, 114, shortVideo(at(-2, -12, playMark(22)) + social), -5, 1.26),
    lift(176, 162, chain('orange', 'yellow'), -24, 0.86),
    lift(184, 72, ball('green', 25) + down(11)),
  ),
  'short-video-watermark-remover': scene(
    'blue',
    lift(
      108,
      114,
      shortVideo(
        at(-2, -18, playMark(20)) +
          at(
            0,
            34,
            `<rect x="-26" y="-11" width="52" height="22" rx="6" fill="none" stroke="#FFF" stroke-width="2.5" stroke-dasharray="5 4"/><g opacity="0.7">${lettering('TM', 11)}</g>`,
          ),
      ),
      5,
      1.26,
    ),
    lift(164, 164, eraser(), 38, 1.02),
    glints([188, 70, 16, base('yellow')], [50, 60, 10, base('orange')], [204, 112, 8, base('pink')]),
  ),
}
