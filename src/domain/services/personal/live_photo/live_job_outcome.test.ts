import { expect, test } from 'vitest'
import { outcomeOf } from './live_job_outcome'
import type { LiveJobSnapshot } from './live_photo_models'

const result = { liveUrl: '/a.jpg', coverUrl: '' }

test.each<[Partial<LiveJobSnapshot>, object]>([
  [
    { status: 'running', progress: 0.4 },
    { stage: 'generating', generated: 0.4 },
  ],
  [
    { status: 'succeeded', result },
    { stage: 'ready', generated: 1, result },
  ],
  [{ status: 'succeeded' }, { stage: 'failed', error: '生成结果不可用，请重试' }],
  [{ status: 'cancelled' }, { stage: 'failed', error: '任务已结束，请重新制作' }],
  [{ status: 'failed' }, { stage: 'failed', error: '请重试，或更换素材' }],
  [
    { status: 'failed', error: 'MOOV ATOM not found, timeout' },
    { stage: 'failed', error: '素材解码失败，可能是视频没下载完整或格式不支持，请换一个素材' },
  ],
  [
    { status: 'failed', error: ' 第 2 个素材不是图片 ' },
    { stage: 'failed', error: '第 2 个素材不是图片' },
  ],
])('%j', (snapshot, outcome) => {
  expect(outcomeOf({ status: 'queued', progress: 0, ...snapshot })).toEqual(outcome)
})
