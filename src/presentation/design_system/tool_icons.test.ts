import { expect, test } from 'vitest'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { toolIcons } from './tool_icons'

test('every icon of the catalog has its shape (npm run icons)', () => {
  const icons = [...ToolRegistry.all, ...ToolCategoryRegistry.definitions].map(({ icon }) => icon)
  expect(icons.filter((icon) => !toolIcons[icon])).toEqual([])
})
