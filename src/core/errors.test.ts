import { expect, test } from 'vitest'
import { failureSentence } from './errors'

const missing = '这部分功能第一次使用时需要网络，请联网后重试'

test.each([
  ['Failed to fetch dynamically imported module: http://localhost/built/a.js', missing],
  ['error loading dynamically imported module: http://localhost/built/a.js', missing],
  ['Importing a module script failed.', missing],
  ['Unable to preload CSS for /built/a.css', missing],
  ['Failed to fetch', missing],
  ['Load failed', missing],
  ['NetworkError when attempting to fetch resource.', missing],
  ['Maximum call stack size exceeded', '处理失败：内容嵌套层级过深'],
  ['too much recursion', '处理失败：内容嵌套层级过深'],
  ['disk full', '处理失败：disk full'],
])('"%s" is told as "%s"', (words, sentence) => {
  expect(failureSentence(new TypeError(words))).toBe(sentence)
})
