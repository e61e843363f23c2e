/** Pictures of the home page's cards. */

import {
  at,
  base,
  block,
  deep,
  dot,
  framed,
  ground,
  lettering,
  lift,
  line,
  type Pictures,
  picture,
  rect,
  solid,
} from './clay'
import {
  arrow,
  brush,
  clock,
  coin,
  drop,
  glints,
  label,
  landscape,
  palette,
  pencil,
  person,
  phone,
  photo,
  plant,
  sheet,
  sun,
  textLines,
  turnAround,
} from './things'

export const home: Pictures = {
  'assets/illustrations/home_new_ai_watermark.avif': picture(
    220,
    220,
    370,
    ground(110, 200, 170),
    lift(
      102,
      104,
      photo(156, 136, landscape(142, 122) + at(-16, 30, `<g opacity="0.7">${lettering('AI', 30)}</g>`)),
      -4,
    ),
    lift(152, 150, block('pink', 40, 64, 11) + rect('#FFF6EC', -20, 12, 40, 22, 7), 40),
    glints([186, 58, 15, base('yellow')], [34, 178, 10, base('orange')], [196, 90, 8, base('purple')]),
  ),
  'assets/illustrations/home_new_face_mosaic.avif': picture(
    240,
    192,
    280,
    ground(120, 176, 170),
    lift(
      120,
      92,
      block('white', 138, 136, 18) +
        framed(122, 120, 11, rect('#BFE0FF', -61, -60, 122, 120) + at(0, 12, person('orange'), 0, 1.42)) +
        [-2, -1, 0, 1]
          .flatMap((x) =>
            [-1, 0].map((y) =>
              rect(
                ['#FFD9B8', '#E8A77C', '#F7C49C', '#B97F5C'][(x * 3 + y + 9) % 4] ?? '',
                x * 16,
                y * 16 + 6,
                16,
                16,
                2,
              ),
            ),
          )
          .join(''),
    ),
    glints([204, 44, 12, base('yellow')], [36, 62, 9, base('purple')]),
  ),
  'assets/illustrations/home_new_gold_history.avif': picture(
    240,
    192,
    280,
    ground(120, 174, 180),
    ...[
      [74, 150],
      [142, 150],
      [108, 120],
    ].map(([x = 0, y = 0]) => lift(x, y, solid('yellow', 'M-24-14H24L33 14H-33Z', 5))),
    lift(
      150,
      70,
      line('#FFF', 15, 'M-92 34L-54 8L-22 20L32-32') +
        line(base('orange'), 8, 'M-92 34L-54 8L-22 20L32-32M12-34H33V-13'),
    ),
    glints([52, 52, 11, base('yellow')], [208, 118, 9, base('orange')]),
  ),
  'assets/illustrations/home_new_downloader.avif': picture(
    240,
    192,
    280,
    ground(120, 176, 170),
    lift(120, 76, solid('blue', 'M-46 36A30 30 0 0 1-48-22A42 42 0 0 1 32-32A34 34 0 0 1 46 36Z', 6), 0, 1.25),
    lift(120, 116, solid('orange', 'M-13-40H13V0H32Q37 2 33 7L5 37Q0 42-5 37L-33 7Q-37 2-32 0H-13Z', 5)),
    glints([208, 44, 10, base('yellow')], [32, 138, 9, base('purple')]),
  ),
  'assets/illustrations/home_new_ar_measure.avif': picture(
    240,
    192,
    280,
    ground(120, 178, 170),
    lift(
      106,
      92,
      phone(
        at(0, 14, block('orange', 30, 30, 8, 4)) +
          line('#FFF', 4, 'M-22-10V-18H-14M22-10V-18H14M-22 38V46H-14M22 38V46H14'),
        '#9CCBFF',
      ),
      -8,
      1.05,
    ),
    lift(
      166,
      118,
      block('yellow', 116, 34, 8) +
        line(deep('ink'), 3.5, 'M-46-16V-4M-34-16V-9M-22-16V-9M-10-16V-4M2-16V-9M14-16V-9M26-16V-4M38-16V-9M50-16V-9'),
      -24,
    ),
    glints([196, 44, 11, base('orange')]),
  ),
  'assets/illustrations/home_new_oil_price.avif': picture(
    240,
    192,
    280,
    ground(116, 178, 170),
    lift(
      104,
      96,
      line('#9E938B', 8, 'M42 20H56Q64 20 64 30V42Q64 52 73 52T82 42V-14L64-34') +
        at(0, 66, block('ink', 112, 16, 7, 4)) +
        block('orange', 84, 132, 16) +
        at(0, -30, block('white', 60, 42, 9, 0)) +
        at(0, -30, lettering('¥', 24, base('orange'), 2)) +
        at(0, 30, drop('cream'), 0, 0.72),
    ),
    glints([206, 110, 10, base('yellow')], [34, 50, 10, base('green')]),
  ),
  'assets/illustrations/home_new_pdf_word.avif': picture(
    240,
    192,
    280,
    ground(120, 176, 190),
    lift(72, 84, sheet(textLines(-30, -36, [36, 56]) + at(0, 18, label('PDF', 'orange', 76, 38))), -7),
    lift(168, 102, sheet(textLines(-30, -36, [36]) + at(0, 16, block('blue', 56, 52, 13) + lettering('W', 25))), 7),
    lift(120, 44, arrow('green'), 18, 1.05),
  ),
  'assets/illustrations/home_new_currency.avif': picture(
    240,
    192,
    280,
    ground(120, 172, 190),
    lift(80, 82, coin('¥', 'yellow', 46)),
    lift(160, 108, coin('$', 'green', 46)),
    lift(152, 38, turnAround('orange'), 0, 0.95),
    glints([44, 150, 10, base('orange')], [214, 50, 9, base('purple')]),
  ),
  'assets/illustrations/home_creative_card.avif': picture(
    232,
    192,
    288,
    ground(120, 176, 190),
    lift(106, 104, palette('cream'), -8, 1.45),
    lift(176, 76, brush('purple'), 4, 1.25),
    glints([48, 36, 13, base('yellow')], [204, 146, 10, base('pink')]),
  ),
  'assets/illustrations/home_office_card.avif': picture(
    232,
    192,
    288,
    ground(118, 178, 200),
    lift(
      92,
      94,
      sheet(
        textLines(-30, -30, [34, 58, 48]) +
          at(
            0,
            30,
            [18, 30, 22, 40]
              .map((height, index) =>
                rect(
                  base((['blue', 'green', 'yellow', 'orange'] as const)[index] ?? 'blue'),
                  -28 + index * 15,
                  16 - height,
                  10,
                  height,
                  3,
                ),
              )
              .join(''),
          ),
      ),
      -6,
      1.2,
    ),
    lift(166, 112, clock('orange', 34)),
    lift(184, 58, pencil('blue'), 10, 0.75),
  ),
  'assets/illustrations/home_life_card.avif': picture(
    240,
    200,
    288,
    ground(120, 184, 200),
    lift(
      86,
      112,
      solid('cream', 'M-46-10V48Q-46 56-38 56H38Q46 56 46 48V-10Z', 5) +
        solid('orange', 'M-58-6L-6-50Q0-55 6-50L58-6Q62 0 55 2H-55Q-62 0-58-6Z', 5) +
        at(0, 35, block('green', 24, 40, 8, 0)) +
        dot('#FFF', 6, 37, 2.5),
    ),
    lift(176, 118, at(0, 12, plant('blue'), 0, 1.3)),
    at(134, 32, sun('yellow', 13)),
    glints([30, 52, 10, base('orange')], [222, 66, 9, base('pink')]),
  ),
}
