/** Pictures of the live-photo tool. */

import { cat } from './brand'
import { area, at, ball, base, block, dot, framed, lettering, lift, line, type Pictures, picture, rect } from './clay'
import { photo, playButton, plus } from './things'

/** A dot in a ring in a ring of dashes: a picture that moves. */
const moving = (radius: number, colour: string) =>
  dot(colour, 0, 0, radius * 0.3) +
  `<g fill="none" stroke="${colour}" stroke-width="${radius * 0.15}"><circle r="${radius * 0.57}"/><circle r="${radius * 0.92}" stroke-dasharray="${radius * 0.16} ${radius * 0.2013}"/></g>`

/** 174 × 64 around 0, 0. */
const liveBadge =
  rect('#FFFFFFE0', -85, -30, 170, 60, 30) +
  at(-50, 0, moving(19, '#62443A')) +
  at(22, 0, lettering('LIVE', 22, '#62443A', 2))

const flower = (x: number, y: number, colour: string) =>
  line('#34995A', 5, `M${x} ${y}V${y + 40}`) +
  [0, 72, 144, 216, 288].map((turn) => at(x, y, dot(colour, 0, -11, 9), turn)).join('') +
  dot('#FFC23A', x, y, 7)

const meadow =
  rect('#A9D8FF', -264, -346, 528, 692) +
  dot('#FFF4D0', 130, -190, 96) +
  dot('#FFD86B', 130, -190, 62) +
  area('#FFFFFFE8', 'M-210-150A34 34 0 0 1-180-196A50 50 0 0 1-90-204A38 38 0 0 1-60-150Z') +
  area('#8DE3A3', 'M-264 30Q-140-70 0 10T264-20V346H-264Z') +
  area('#6FD08A', 'M-264 130Q-60 50 90 120T264 110V346H-264Z') +
  at(-14, 120, cat, 0, 1.7) +
  area('#54C878', 'M-264 270Q-120 220 20 262T264 250V346H-264Z') +
  flower(-206, 190, '#FF8496') +
  flower(-150, 246, '#FFF') +
  flower(196, 176, '#FFF') +
  flower(142, 252, '#FF8496')

const card = (content: string) =>
  `<g filter="url(#lift)">${rect('#FFF', -277, -360, 555, 720, 31)}</g>${framed(527, 692, 17, content)}`

const softLight = (colour: string, x: number, y: number, radius: number) => {
  const id = `light-${x}-${y}`
  return `<radialGradient id="${id}"><stop stop-color="${colour}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient><circle cx="${x}" cy="${y}" r="${radius}" fill="url(#${id})"/>`
}

export const livePhoto: Pictures = {
  'assets/function/live_photo/images/live_photo_glow.avif': picture(
    887,
    860,
    222,
    softLight('#B7DAFF', 443, 430, 425),
    softLight('#8FC6FF', 330, 330, 325),
    softLight('#FFBCC4', 570, 320, 310),
    softLight('#B9A6FC', 550, 540, 315),
  ),
  'assets/function/live_photo/images/live_photo_hero_example.avif': picture(
    887,
    860,
    600,
    at(463, 464, card(rect('#CFE6FF', -264, -346, 528, 692)), 7),
    at(443, 464, card(meadow) + at(-140, -266, liveBadge)),
    at(762, 120, area('#FFC23A', 'M0-40Q7-7 40 0Q7 7 0 40Q-7 7-40 0Q-7-7 0-40Z')),
    at(96, 660, area('#8A6BF2', 'M0-32Q5-5 32 0Q5 5 0 32Q-5 5-32 0Q-5-5 0-32Z')),
  ),
  'assets/function/live_photo/images/live_photo_live_badge.avif': picture(174, 64, 261, at(87, 32, liveBadge)),
  // The next two stand on green buttons beside white text.
  'assets/function/live_photo/images/live_photo_moments.avif': picture(
    48,
    48,
    96,
    `<rect x="5" y="7" width="38" height="34" rx="9" fill="none" stroke="#FFF" stroke-width="4"/>`,
    at(24, 24, area('#FFF', 'M0 11C-15 1-13-9-6-9C-3-9-1-7 0-5C1-7 3-9 6-9C13-9 15 1 0 11Z')),
  ),
  'assets/function/live_photo/images/live_photo_wechat.avif': picture(
    48,
    48,
    96,
    area('#FFF', 'M13 7H35Q43 7 43 15V27Q43 35 35 35H24L15 42Q12 44 12 40V35Q5 34 5 27V15Q5 7 13 7Z'),
    [15, 24, 33].map((x) => dot('#12B848', x, 21, 2.8)).join(''),
  ),
  'assets/function/live_photo/images/live_photo_pick_illustration.avif': picture(
    176,
    176,
    264,
    lift(66, 84, block('blue', 88, 96, 16), -10),
    lift(100, 88, photo(104, 104), 6),
    lift(42, 128, playButton(21)),
    lift(140, 138, ball('blue', 21, 4) + plus(9)),
    at(146, 30, area(base('yellow'), 'M0-13Q2-2 13 0Q2 2 0 13Q-2 2-13 0Q-2-2 0-13Z')),
  ),
}
