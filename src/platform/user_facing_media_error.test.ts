import { expect, test } from 'vitest'
import { FormatError, UnsupportedError } from '@/core/errors'
import { HostError } from './host/host_error'
import { userFacingMediaError } from './user_facing_media_error'

const generic = '导出失败：文件无法处理，请更换文件后重试。'

test.each([
  [
    new Error('x.mp4: Moov atom not found'),
    '导出失败：视频文件不完整或已损坏，无法读取。请换一个能完整播放到结尾的视频再试。',
  ],
  [new Error('Disk FULL: no storage'), '导出失败：手机存储空间不足，请清理空间后重试。'],
  [new DOMException('too much', 'QuotaExceededError'), '导出失败：手机存储空间不足，请清理空间后重试。'],
  [new Error('storage'), generic],
  [new HostError('permission_denied'), '导出失败：没有获得所需权限，请在系统设置中允许后重试。'],
  [new HostError('export_cancelled'), '已取消导出。'],
  [new HostError('share_cancelled'), '已取消分享，文件仍已保存。'],
  [new HostError('share_unavailable'), '文件已保存，但当前没有可用的系统分享应用。'],
  [new UnsupportedError(' 这台设备不支持。 '), '这台设备不支持。'],
  [new UnsupportedError(' '), generic],
  [new FormatError('请选择 PNG'), '导出失败：请选择 PNG'],
  [new Error('无法生成图片'), '导出失败：无法生成图片'],
  [new TypeError('x is undefined'), generic],
  [undefined, generic],
])('%s', (error, message) => {
  expect(userFacingMediaError(error, '导出')).toBe(message)
})
