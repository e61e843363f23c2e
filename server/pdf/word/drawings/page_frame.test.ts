import { expect, test } from 'vitest'
import { withPageFrame } from './page_frame'

const frame = (room: number) => [
  ...[room, 600 - room].map((at) => ({
    isLevel: true,
    at,
    from: room,
    to: 400 - room,
    thickness: 1,
    colour: '000000',
  })),
  ...[room, 400 - room].map((at) => ({
    isLevel: false,
    at,
    from: room,
    to: 600 - room,
    thickness: 1,
    colour: '000000',
  })),
]

test('a page with one frame has it in Word, those within each other stand behind its texts', () => {
  const size = { width: 400, height: 600 }
  expect(withPageFrame(frame(20), size)).toMatchObject({ frame: { left: 20 }, rules: [], several: [] })
  const both = withPageFrame([...frame(20), ...frame(30)], size)
  expect([both.frame, both.rules, both.several.length]).toEqual([undefined, [], 8])
})
