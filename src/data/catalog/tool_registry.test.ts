import { afterEach, expect, test, vi } from 'vitest'
import * as FeatureGate from '@/core/env/feature_gate'
import { mergedToolAliasIds, mergedToolGroups } from './merged_tool_groups'
import * as ToolCategoryRegistry from './tool_category_registry'
import { descriptionOf } from './tool_descriptions'
import { toolKeywords } from './tool_keywords'
import * as ToolRegistry from './tool_registry'

const onHarmonyOs = () =>
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (Phone; OpenHarmony 5.0) AppleWebKit/537.36 Mobile' })

afterEach(() => {
  vi.unstubAllGlobals()
  FeatureGate.take({})
})

test('every tool has an id of its own, and is listed in a category', () => {
  const { all } = ToolRegistry
  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length)

  const offered = ToolRegistry.visible()
  const listed = ToolCategoryRegistry.groupTools(offered).flatMap(({ tools }) => tools)
  expect(new Set(listed)).toEqual(new Set(offered))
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
  const poor = ToolRegistry.all.filter(({ id, title }) => {
    const keywords = toolKeywords[id] ?? []
    const description = descriptionOf({ id })
    return (
      description === '' ||
      description === title ||
      new Set(keywords).size !== keywords.length ||
      keywords.length < 3 ||
      keywords.length > 10
    )
  })
  expect(poor.map(({ id }) => id)).toEqual([])
})

test('every member of a merged centre is a tool with one centre', () => {
  const members = Object.values(mergedToolGroups).flat()
  expect(members).toHaveLength(mergedToolAliasIds.size)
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
