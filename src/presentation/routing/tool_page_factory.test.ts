import { expect, test } from 'vitest'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { toolPages } from './tool_families'

test('every page belongs to a tool, and every tool that can be opened has a page', () => {
  const tools = ToolRegistry.all.filter(({ id }) => !(id in mergedToolGroups))
  const known = new Set(tools.map(({ id }) => id))
  expect(Object.keys(toolPages).filter((id) => !known.has(id))).toEqual([])
  expect(tools.filter(({ id, deliveryStatus }) => deliveryStatus !== 'prototype' && !toolPages[id])).toEqual([])
})

test('an address that names no tool has no page', () => {
  expect(toolPages.constructor).toBeUndefined()
})
