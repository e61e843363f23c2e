import { expect, test } from 'vitest'
import { looksLikeProcessing, noticeOf, saysSuccess } from './tool_notice'

test.each([
  ['导出失败：空间不足', 'error', false],
  ['处理成功，但有 2 个失败', 'error', false],
  ['已导出到 浏览器下载目录（失败记录.txt）', 'info', true],
  ['正在读取…', 'plain', false],
  ['闪光灯已开启', 'info', false],
  ['当前设备没有可用摄像头', 'error', false],
])('"%s" is shown as %s', (text, kind, success) => {
  const notice = noticeOf(text)
  expect(notice?.kind).toBe(kind)
  expect(notice && saysSuccess(notice)).toBe(success)
})

test('a stated kind holds whatever the words say, and blank texts show nothing', () => {
  expect(noticeOf({ text: '错误码已复制', kind: 'info' })?.kind).toBe('info')
  expect(noticeOf('  ')).toBeUndefined()
})

test('a notice that names a whole text is cut between two characters', () => {
  expect(noticeOf(`${'错'.repeat(199)}\u{1f600}`)?.text).toHaveLength(201)
  expect(noticeOf(`${'错'.repeat(199)}\u{1f600}误`)?.text).toBe(`${'错'.repeat(199)}\u{1f600}…`)
})

test.each([
  ['生成中…', true],
  ['正在处理图片', true],
  ['导出中', true],
  ['生成中文', false],
  ['开始处理', false],
])('"%s" says that work is going on: %s', (label, busy) => {
  expect(looksLikeProcessing(label)).toBe(busy)
})
