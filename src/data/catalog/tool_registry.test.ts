import { afterEach, expect, test, vi } from 'vitest'
import * as FeatureGate from '@/core/env/feature_gate'
import type { ToolItem } from '@/domain/entities/tool_item'
import { mergedToolAliasIds, mergedToolGroups } from './merged_tool_groups'
import * as ToolCategoryRegistry from './tool_category_registry'
import * as ToolRegistry from './tool_registry'

const onHarmonyOs = () =>
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (Phone; OpenHarmony 5.0) AppleWebKit/537.36 Mobile' })

afterEach(() => {
  vi.unstubAllGlobals()
  FeatureGate.take({})
})

function countsBy(tools: readonly ToolItem[], key: keyof ToolItem): Record<string, number> {
  const counts: Record<string, number> = {}
  for (const tool of tools) counts[String(tool[key])] = (counts[String(tool[key])] ?? 0) + 1
  return counts
}

test('the catalog holds every tool once, in its category and batch', () => {
  const { all } = ToolRegistry
  expect(new Set(all.map((tool) => tool.id)).size).toBe(385)
  expect(all.map((tool) => tool.route)).toEqual(all.map((tool) => `/tool/${tool.id}`))
  expect([0, 49, 50, 100, 344, 345, 373, 384].map((index) => all[index]?.id)).toEqual([
    'jsonpath-query',
    'image-exif-tool',
    'case-converter',
    'text-to-speech',
    'girlfriend-score-calculator',
    'face-mosaic',
    'unit-conversion-center',
    'csv-center',
  ])
  expect(Object.values(countsBy(all, 'batch'))).toEqual([13, 52, 54, 52, 53, 50, 15, 12, 7, 34, 12, 31])
  expect(countsBy(all, 'executionMode')).toEqual({ local: 315, remote: 58, platform: 12 })
  expect(countsBy(all, 'deliveryStatus')).toEqual({ readyForReview: 377, prototype: 8 })
  expect(countsBy(all, 'pageKind')).toEqual({ standard: 326, premium: 59 })
  expect(countsBy(all, 'workflow')).toEqual({
    custom: 149,
    editor: 66,
    converter: 63,
    analyzer: 55,
    generator: 38,
    extractor: 13,
    comparator: 1,
  })
})

test('each platform is offered its tools by category', () => {
  const offered = () =>
    ToolCategoryRegistry.groupTools(ToolRegistry.visible()).map(({ name, count }) => `${name} ${count}`)
  const android = offered()
  expect(ToolRegistry.visible()).toHaveLength(327)
  expect(android.join()).toBe(
    '文本处理 26,开发与编码 59,图片处理 42,音视频 41,PDF与文档 13,文件工具 6,效率办公 10,单位换算 8,' +
      '生活实用 32,学习教育 5,休闲娱乐 16,查询计算 45,设计创作 15,安全加密 8,证件与办公 1',
  )

  onHarmonyOs()
  expect(ToolRegistry.visible()).toHaveLength(321)
  expect(offered().filter((group) => !android.includes(group))).toEqual(['图片处理 38', 'PDF与文档 12', '查询计算 44'])
})

test.each([
  ['qr', { listed: false, found: true, why: 'prototype' }],
  ['weight-converter', { listed: false, found: true, why: 'member of a centre' }],
  ['length-converter', { listed: true, found: true, why: 'member that stays beside its centre' }],
  ['ppt-generator', { listed: false, found: false, why: 'excluded' }],
  ['scan-to-pdf', { listed: false, found: false, why: 'not for HarmonyOS' }],
  ['qr-generator-center', { listed: false, found: false, why: 'switched off' }],
  ['qr-code-generator', { listed: false, found: true, why: 'member of a centre that is switched off' }],
  ['no-such-tool', { listed: false, found: false, why: 'unknown' }],
])('%s: %o', (id, { listed, found }) => {
  onHarmonyOs()
  FeatureGate.take({ 'tool.qr-generator-center': { enabled: false } })
  expect(ToolRegistry.visible().some((tool) => tool.id === id)).toBe(listed)
  expect(ToolRegistry.findById(id)?.id).toBe(found ? id : undefined)
  expect(ToolRegistry.findByRoute(`/tool/${id}`)?.id).toBe(found ? id : undefined)
})

test('every tool has a description and 3 to 10 words to search for', () => {
  const poor = ToolRegistry.all.filter(
    ({ title, description, keywords }) =>
      description === '' ||
      description === title ||
      new Set(keywords).size !== keywords.length ||
      keywords.length < 3 ||
      keywords.length > 10,
  )
  expect(poor.map(({ id }) => id)).toEqual([])
})

test.each([
  ['去重', 'text-line-center'],
  ['json', 'json-formatter'],
  ['二维码', 'qr-generator-center'],
  ['压缩图片', 'image-compress'],
  ['pdf', 'pdf-merge'],
  ['汇率', 'currency'],
  ['md5', 'hash-digest-center'],
  ['番茄钟', 'pomodoro-focus'],
])('people who type "%s" find %s', (word, id) => {
  const found = ToolRegistry.visible().filter((tool) =>
    tool.keywords.some((keyword) => keyword.toLowerCase().includes(word)),
  )
  expect(found.map((tool) => tool.id)).toContain(id)
})

test('a tool of the fifth batch is made from its plan', () => {
  expect(ToolRegistry.findById('scientific-calculator')).toMatchObject({
    category: '查询计算',
    color: '#b27616',
    icon: 'calculate_rounded',
    keywords: ['科学计算器', '计算工具', '计算三角函数', '对数'],
    batch: 5,
  })
})

test('every member of a merged centre is a tool with one centre', () => {
  const members = Object.values(mergedToolGroups).flat()
  expect([members.length, mergedToolAliasIds.size]).toEqual([56, 56])
  for (const id of [...members, ...Object.keys(mergedToolGroups)]) expect(ToolRegistry.findById(id)?.id).toBe(id)
})

test.each([
  ['计算工具', '查询计算'],
  ['日期时间', '生活实用'],
  ['开发工具', '开发与编码'],
  ['PDF与文档', 'PDF与文档'],
  ['', '效率办公'],
])('tools of "%s" are grouped under "%s"', (name, title) => {
  expect(ToolCategoryRegistry.resolve(name).title).toBe(title)
})
