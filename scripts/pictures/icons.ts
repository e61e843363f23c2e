/** Small tiles of tools, categories and websites. They are shown enlarged, so their things keep to the middle. */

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
  type Pictures,
  picture,
  rect,
  type Tone,
} from './clay'
import {
  check,
  clock,
  code,
  coin,
  down,
  drop,
  envelope,
  label,
  magnifier,
  note,
  palette,
  person,
  photo,
  playButton,
  sheet,
  sparkle,
  textLines,
} from './things'

const tile = (tone: Tone, ...things: string[]) =>
  picture(
    96,
    96,
    168,
    at(48, 48, framed(96, 96, 23, rect(`url(#${tone})`, -48, -48, 96, 96) + dot('#FFFFFF26', -28, -30, 34))),
    ...things,
  )

const grid = (width: number, height: number) => {
  const [x, y] = [width / 2, height / 2]
  return (
    block('white', width, height, 12) +
    area(
      base('green'),
      `M${-x} ${-y + 26}V${-y + 12}Q${-x}${-y} ${-x + 12}${-y}H${x - 12}Q${x}${-y} ${x}${-y + 12}V${-y + 26}Z`,
    ) +
    line(
      '#E5B98F',
      4,
      `M${-x + 4} ${y - 26}H${x - 4}M${-x / 3} ${-y + 30}V${y - 4}M${x / 3} ${-y + 30}V${y - 4}M${-x + 4} ${-y + 50}H${x - 4}`,
    )
  )
}

const links = [
  [-28, -24],
  [30, -28],
  [-32, 26],
  [30, 26],
] as const

export const icons: Pictures = {
  'assets/icons/category_image.avif': tile('blue', lift(48, 48, photo(), -5, 0.48)),
  'assets/icons/tool_color_picker.avif': tile(
    'purple',
    lift(47, 49, palette(), 0, 0.52),
    lift(65, 63, drop('pink'), 0, 0.34),
  ),
  'assets/icons/tool_countdown.avif': tile(
    'orange',
    lift(48, 50, at(0, -37, block('cream', 16, 12, 4, 0)) + clock('cream', 34), 0, 0.72),
  ),
  'assets/icons/tool_currency.avif': tile(
    'green',
    lift(40, 41, coin('¥'), 0, 0.62),
    lift(57, 57, coin('$', 'cream'), 0, 0.62),
  ),
  'assets/icons/tool_file_zip.avif': tile(
    'yellow',
    lift(
      48,
      48,
      sheet(
        line(deep('orange'), 9, 'M-10-46V10') +
          line(light('orange'), 5, 'M-14-44H-8M-6-36H-12M-14-28H-8M-6-20H-12M-14-12H-8') +
          at(-10, 18, block('orange', 22, 28, 7, 3) + rect('#FFF', -4, 1, 8, 7, 3)),
      ),
      0,
      0.44,
    ),
  ),
  'assets/icons/tool_id_photo.avif': tile(
    'blue',
    lift(
      48,
      48,
      block('white', 92, 112, 14) + at(0, -8, `<g transform="scale(1.06)">${person('orange')}</g>`),
      0,
      0.45,
    ),
  ),
  'assets/icons/tool_pdf.avif': tile(
    'pink',
    lift(48, 48, sheet(textLines(-30, -34, [38, 56]) + at(0, 18, label('PDF', 'orange', 78, 40))), 0, 0.45),
  ),
  'assets/icons/tool_pdf_word.avif': tile(
    'blue',
    lift(38, 42, sheet(at(-4, 4, lettering('P', 44, base('orange'), 2.3))), -6, 0.34),
    lift(59, 54, sheet(at(0, 6, lettering('W', 36, base('blue'), 2.3)), 'cream'), 6, 0.34),
  ),
  'assets/icons/tool_qr.avif': tile('ink', lift(48, 48, block('white', 104, 104, 18) + code(80), 0, 0.46)),
  'assets/icons/tool_table.avif': tile('green', lift(48, 48, grid(108, 96), 0, 0.46)),
  'assets/icons/tool_text_extract.avif': tile(
    'purple',
    lift(45, 46, sheet(textLines(-30, -28, [36, 58, 58, 46, 30])), 0, 0.43),
    lift(58, 57, magnifier('orange'), 0, 0.34),
  ),
  'assets/icons/tool_video_audio.avif': tile(
    'orange',
    lift(40, 44, block('white', 84, 66, 15) + playButton(20, 'purple'), -6, 0.44),
    lift(60, 55, note('yellow'), 4, 0.44),
  ),
  'assets/icons/website_docs.avif': tile(
    'blue',
    lift(48, 48, sheet(textLines(-30, -28, [34, 58, 58, 40, 52])), 0, 0.45),
  ),
  'assets/icons/website_icons.avif': tile(
    'purple',
    lift(37, 37, block('orange', 42, 42, 13, 4) + check(10), 0, 0.48),
    lift(59, 37, ball('yellow', 21, 4) + dot('#FFF', 0, 0, 8), 0, 0.48),
    lift(37, 59, ball('green', 21, 4) + down(9), 0, 0.48),
    lift(59, 59, block('white', 42, 42, 13, 4) + sparkle(16, base('pink')), 0, 0.48),
  ),
  'assets/icons/website_json.avif': tile('ink', lift(48, 48, lettering('{:}', 62, light('yellow'), 1.7), 0, 0.66)),
  'assets/icons/website_mail.avif': tile('orange', lift(48, 48, envelope('cream'), 0, 0.5)),
  'assets/icons/website_markdown.avif': tile(
    'grey',
    lift(
      48,
      48,
      block('ink', 116, 78, 16) + at(-22, 0, lettering('M', 36, '#FFF', 2.2)) + at(32, 0, down(17)),
      0,
      0.44,
    ),
  ),
  'assets/icons/website_nav.avif': tile(
    'green',
    lift(
      48,
      48,
      links.map(([x, y]) => line('#FFFFFFC0', 8, `M0 0L${x} ${y}`) + at(x, y, ball('cream', 13, 4))).join('') +
        ball('orange', 20),
      0,
      0.6,
    ),
  ),
  'assets/icons/website_palette.avif': tile('pink', lift(48, 48, palette(), 0, 0.56)),
}
