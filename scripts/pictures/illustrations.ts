/** Pictures of the library, favourites, profile and empty states, of upload fields and of the coin. */

import {
  area,
  at,
  ball,
  base,
  block,
  deep,
  dot,
  framed,
  ground,
  lettering,
  lift,
  light,
  line,
  type Pictures,
  picture,
  rect,
  solid,
  type Tone,
} from './clay'
import {
  clock,
  coin,
  film,
  glints,
  heart,
  magnifier,
  note,
  pencil,
  photo,
  plant,
  playButton,
  plus,
  sheet,
  star,
  textLines,
  waveform,
} from './things'

const plusBadge = (tone: Tone = 'orange') => ball(tone, 21, 4) + plus(9)

const coinFace = (tone: Tone, mark: string) =>
  picture(
    200,
    200,
    460,
    at(
      100,
      97,
      ball(tone, 92, 8) +
        `<circle r="76" fill="none" stroke="${deep(tone)}" stroke-opacity="0.5" stroke-width="4"/>` +
        Array.from({ length: 36 }, (_, index) => at(0, 0, dot(deep(tone), 0, -84, 1.9), index * 10)).join('') +
        mark +
        line('#FFFFFF90', 6, 'M-58-34A67 67 0 0 1-36-57'),
    ),
  )

const mug = (tone: Tone) =>
  line(deep(tone), 7, 'M17-6H23Q30-6 30 2T23 10H17') + block(tone, 38, 38, 9) + line('#FFFFFF90', 4, 'M-10-8V6')

export const illustrations: Pictures = {
  'assets/illustrations/audio_upload_common.avif': picture(
    320,
    184,
    480,
    ground(160, 168, 230),
    lift(
      160,
      88,
      block('white', 196, 108, 22) + waveform([20, 42, 66, 34, 54, 76, 46, 26, 60, 38, 18], light('orange'), 7, 14),
    ),
    lift(78, 98, note('orange'), -6, 1.05),
    lift(248, 128, plusBadge('green')),
    glints([44, 44, 11, base('yellow')], [276, 40, 9, base('purple')]),
  ),
  'assets/illustrations/video_upload_common.avif': picture(
    320,
    184,
    480,
    ground(160, 168, 230),
    lift(106, 84, block('purple', 98, 78, 16), -10),
    lift(168, 88, film(166, 112)),
    lift(168, 88, playButton(25)),
    lift(252, 134, plusBadge('green')),
    glints([46, 42, 10, base('yellow')], [278, 46, 11, base('orange')]),
  ),
  'assets/illustrations/image_upload_common.avif': picture(
    352,
    216,
    528,
    ground(176, 198, 250),
    lift(126, 96, photo(140, 106, rect(light('pink'), -63, -46, 126, 92)), -11),
    lift(190, 104, photo(176, 134), 4),
    lift(274, 162, plusBadge('orange'), 0, 1.1),
    glints([52, 56, 11, base('yellow')], [302, 46, 12, base('purple')]),
  ),
  'assets/illustrations/coin_front.avif': coinFace('yellow', at(0, 2, star('orange', 36), 0, 1.1)),
  'assets/illustrations/coin_back.avif': coinFace('grey', lettering('1', 66, deep('grey'), 2.4)),
  'assets/illustrations/profile_medal.avif': picture(
    200,
    200,
    300,
    ground(100, 188, 110),
    area(deep('blue'), 'M62 100L40 172L68 164L84 186L104 118Z') +
      area(deep('blue'), 'M138 100L160 172L132 164L116 186L96 118Z'),
    area('url(#blue)', 'M66 98L46 168L70 160L85 180L106 114Z') +
      area('url(#blue)', 'M134 98L154 168L130 160L115 180L94 114Z'),
    lift(100, 78, ball('orange', 64, 7) + ball('yellow', 49, 0) + at(0, 1, star('orange', 23))),
    glints([172, 34, 13, base('yellow')], [26, 50, 9, base('purple')]),
  ),
  'assets/illustrations/top_video_extract_audio.avif': picture(
    320,
    320,
    480,
    rect('url(#orange)', 0, 0, 320, 320) + dot('#FFFFFF22', 250, 110, 150) + dot('#FFFFFF1C', 300, 300, 100),
    // In the lower right corner: texts stand above it.
    at(
      78,
      104,
      ground(216, 288, 190) +
        lift(214, 168, film(168, 124), -6) +
        lift(212, 166, playButton(30)) +
        lift(246, 246, block('white', 116, 54, 20) + waveform([12, 26, 36, 20, 30, 14], base('purple'), 7, 13)) +
        lift(270, 84, note('yellow'), 8, 0.95),
      0,
      0.72,
    ),
  ),
  'assets/illustrations/empty_box.avif': picture(
    200,
    200,
    300,
    ground(100, 178, 180),
    area(deep('cream'), 'M36 82H164V96H36Z'),
    area(deep('ink'), 'M40 84L100 66L160 84L100 104Z'),
    lift(
      100,
      128,
      solid('cream', 'M-60-44L0-24V50Q-2 51-5 50L-54 34Q-60 32-60 26Z', 0) +
        solid('yellow', 'M60-44L0-24V50Q2 51 5 50L54 34Q60 32 60 26Z', 0),
    ),
    solid('cream', 'M40 84L100 104L82 126Q80 128 77 127L24 108Q20 106 23 103Z', 3) +
      solid('yellow', 'M160 84L100 104L118 126Q120 128 123 127L176 108Q180 106 177 103Z', 3),
    lift(100, 46, star('orange', 20), 10),
    glints([54, 48, 10, base('blue')], [146, 40, 11, base('green')], [124, 16, 7, base('purple')]),
  ),
  'assets/illustrations/favorite_star_card.avif': picture(
    210,
    206,
    360,
    ground(105, 176, 150),
    lift(128, 92, block('purple', 96, 112, 20), 12),
    lift(98, 96, block('white', 118, 124, 24) + star('yellow', 38, 7), -6),
    lift(166, 142, ball('pink', 21, 4) + at(0, -1, heart('white', 2), 0, 0.48)),
    glints([34, 34, 12, base('orange')], [182, 34, 10, base('yellow')]),
  ),
  'assets/illustrations/profile_room_tools.avif': picture(
    320,
    220,
    520,
    // The gear stands in the upper right corner.
    dot('#FFC23A30', 158, 98, 70),
    ground(204, 206, 230),
    lift(
      168,
      92,
      block('white', 112, 84, 14) +
        framed(
          98,
          70,
          8,
          rect('#BFE0FF', -49, -35, 98, 70) +
            dot('#FFF', -18, 10, 14) +
            dot('#FFF', 0, 4, 18) +
            dot('#FFF', 18, 12, 12) +
            dot(base('yellow'), 30, -18, 9),
        ) +
        line('#FFF6EC', 6, 'M0-38V38M-50 0H50'),
    ),
    lift(204, 176, block('orange', 220, 13, 6, 6)) + line(deep('orange'), 9, 'M114 190V206M294 190V206'),
    lift(284, 142, plant('blue'), 0, 0.95),
    lift(
      204,
      144,
      block('ink', 84, 54, 9, 3) +
        rect('#9CCBFF', -36, -21, 72, 42, 5) +
        at(
          -16,
          0,
          block('orange', 20, 20, 6, 0) +
            at(26, -5, block('green', 20, 9, 4, 0)) +
            at(26, 7, block('yellow', 20, 9, 4, 0)),
        ),
    ) + rect(deep('ink'), 150, 170, 108, 6, 3),
    lift(126, 151, mug('pink'), 0, 0.9),
    line('#9E938B', 4, 'M104 0V34') +
      lift(104, 44, solid('yellow', 'M-12-14H12L25 10Q26 14 22 14H-22Q-26 14-25 10Z', 3) + dot('#FFF4D0', 0, 18, 6)),
    glints([242, 108, 8, base('purple')]),
  ),
  'assets/illustrations/tool_library_tessel.avif': picture(
    420,
    300,
    630,
    // The band that shows it is lower than the picture, so the foot of the shelf stands above its edge. The search
    // button stands in the upper right corner.
    `<g transform="translate(2 4) scale(0.86)">`,
    ground(230, 284, 300),
    lift(
      230,
      146,
      block('orange', 268, 244, 32, 10) +
        rect('#8F3510', -118, -106, 236, 100, 16) +
        rect('#8F3510', -118, 8, 236, 100, 16),
    ),
    lift(150, 96, block('blue', 58, 58, 16) + at(0, 0, magnifier('white', '#FFFFFF30'), 0, 0.46)) +
      lift(216, 90, sheet(textLines(-28, -28, [30, 54, 54, 38])), 0, 0.62),
    lift(270, 98, block('yellow', 52, 52, 15) + star('orange', 14, 3)) + lift(321, 94, pencil('green'), -20, 0.62),
    lift(156, 204, photo(74, 58), -4) +
      lift(226, 204, clock('purple', 31)) +
      lift(298, 206, block('green', 64, 54, 14) + waveform([12, 24, 34, 20, 12], '#FFF', 5, 10)),
    lift(414, 234, plant('blue'), 0, 1.4),
    lift(92, 246, coin('¥', 'yellow', 27)),
    glints([70, 92, 14, base('yellow')], [66, 176, 9, base('green')], [392, 142, 11, base('purple')]),
    '</g>',
  ),
}
