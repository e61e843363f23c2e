/** The mark, the lettering, the app icons and the default avatar. */

import { area, at, base, dot, line, type Picture, type Pictures, picture, rect } from './clay'

/** Four tiles that fit together around the letter T, 96 × 96. */
const mark =
  area(
    'url(#orange)',
    'M22 0H74Q96 0 96 22V25Q96 30 91 30H70Q64 30 64 36V91Q64 96 59 96H37Q32 96 32 91V36Q32 30 26 30H5Q0 30 0 25V22Q0 0 22 0Z',
  ) +
  area('url(#blue)', 'M5 34H23Q28 34 28 39V91Q28 96 23 96H22Q0 96 0 74V39Q0 34 5 34Z') +
  rect('url(#yellow)', 68, 34, 28, 29, 5) +
  area('url(#green)', 'M73 67H91Q96 67 96 72V74Q96 96 74 96H73Q68 96 68 91V72Q68 67 73 67Z')

const markAt = (size: number, side: number) =>
  `<g transform="translate(${(size - side) / 2} ${(size - side) / 2}) scale(${side / 96})">${mark}</g>`

const appIcon = (pixels: number, side: number, radius: number): Picture =>
  picture(192, 192, pixels, rect('#FFF4E4', 0, 0, 192, 192, radius), markAt(192, side))

const e = 'M0 6.8H5.8A2.9 3.2 0 1 0 5 9'
const s =
  'M4.8 4.6C4.2 3.9 3.4 3.6 2.5 3.6C1.2 3.6.3 4.3.3 5.3C.3 7.5 5 6.3 5 8.2C5 9.4 3.9 10 2.6 10C1.5 10 .6 9.6 0 8.9'
const name: readonly (readonly [number, string])[] = [
  [0, 'M0 0H7.4M3.7 0V10'],
  [8.2, e],
  [16.7, s],
  [24.3, s],
  [32, e],
  [40.6, 'M0-.4V8Q0 10 1.7 10'],
]

const ear = 'M-72-22L-66-84Q-62-98-50-90L-8-58Z'
/** The house cat, 170 wide, with its chest below. */
export const cat =
  area('url(#orange)', 'M-78 160Q-80 62 0 56Q80 62 78 160Z') +
  area('#FFF4E4', 'M-36 160Q-42 80 0 70Q42 80 36 160Z') +
  ['', 'scale(-1 1)']
    .map(
      (flip) =>
        `<g transform="${flip}">${area('url(#orange)', ear)}${area('#FFBCC4', 'M-60-38L-57-74Q-55-80-49-76L-26-58Z')}</g>`,
    )
    .join('') +
  area('url(#orange)', 'M0-66C52-66 84-34 84 4C84 46 46 68 0 68S-84 46-84 4C-84-34-52-66 0-66Z') +
  area('#FFF4E4', 'M0-16C12-8 12 4 30 10C58 18 58 68 0 68S-58 18-30 10C-12 4-12-8 0-16Z') +
  line('#CF4A12', 7, 'M0-58V-38M-20-55L-17-41M20-55L17-41M-80 2L-66 5M-78 20L-65 19M80 2L66 5M78 20L65 19') +
  [-36, 36]
    .map(
      (x) =>
        `<ellipse cx="${x}" cy="2" rx="12" ry="15" fill="#352017"/>${dot('#FFF', x + 4, -4, 4.6)}${dot('#FFFFFFB0', x - 4, 7, 2.4)}`,
    )
    .join('') +
  [-55, 55].map((x) => `<ellipse cx="${x}" cy="27" rx="12" ry="7" fill="#FF8496" opacity="0.55"/>`).join('') +
  area('#FF8496', 'M-8 17Q0 13 8 17Q9 20 0 27Q-9 20-8 17Z') +
  line('#50352A', 4, 'M-15 33Q-12 41 0 36Q12 41 15 33M0 27V35') +
  at(
    0,
    73,
    rect('url(#blue)', -40, -7, 80, 14, 7) + dot(base('yellow'), 0, 10, 11) + line('#DB9413', 3, 'M-7 10H7M0 11V16'),
  )

export const brand: Pictures = {
  'assets/images/logo_tessel.avif': picture(96, 96, 240, mark),
  'assets/images/logo_text_tessel.avif': picture(
    150,
    40,
    340,
    `<g transform="translate(3.5 5) scale(3)">${name.map(([x, path]) => `<g transform="translate(${x} 0)">${line('#FF6A2A', 2.1, path)}</g>`).join('')}</g>`,
  ),
  // Shown enlarged in a circle, so everything that matters stays within the middle two thirds.
  'assets/images/avatar_cat.avif': picture(
    320,
    320,
    320,
    rect('#FFE28C', 0, 0, 320, 320),
    dot('#FFECB5', 160, 160, 118),
    at(160, 172, cat, 0, 1.02),
  ),
  'icons/icon-96.png': picture(96, 96, 96, mark),
  'icons/icon-192.png': appIcon(192, 116, 44),
  'icons/icon-512.png': appIcon(512, 116, 44),
  'icons/icon-maskable-512.png': appIcon(512, 96, 0),
}
