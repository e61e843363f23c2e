import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { toolPages } from './tool_families'

test('every page belongs to a tool of the catalog', () => {
  const known = new Set(ToolRegistry.all.map(({ id }) => id))
  expect(Object.keys(toolPages).filter((id) => !known.has(id))).toEqual([])
})

test('an address that names no tool has no page', () => {
  expect(toolPages.constructor).toBeUndefined()
})
