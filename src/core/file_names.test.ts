import { expect, test } from 'vitest'
import { nameFor } from './file_names'

const long = '年'.repeat(75)

test.each([
  ['会议.wav', '会议-压缩.mp3'],
  ['C:\\录音\\a.b.M4A', 'a.b-压缩.mp3'],
  [`${long}👨‍👩‍👧.mp4`, `${long}-压缩.mp3`],
  [`${long}好的.mp4`, `${long}好-压缩.mp3`],
])('what is made of %s is named after it', (original, expected) => {
  expect(nameFor(original, '压缩', 'mp3')).toBe(expected)
})
