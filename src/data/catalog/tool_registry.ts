import * as FeatureGate from '@/core/env/feature_gate'
import { isHarmonyOsPlatform } from '@/core/env/runtime_platform'
import type { ToolItem } from '@/domain/entities/tool_item'
import { excludedToolIds, ohosHiddenToolIds, visibleMergedMemberIds } from './catalog_policy'
import { toolItem } from './catalog_row'
import { mergedToolAliasIds } from './merged_tool_groups'
import { toolTable } from './tool_table'

/** Every entry of the catalog. Lists made from it keep its order. */
export const all: readonly ToolItem[] = toolTable.map(toolItem)

const toolsById = new Map(all.map((tool) => [tool.id, tool]))

function available({ id }: ToolItem): boolean {
  return (
    !excludedToolIds.has(id) && !(ohosHiddenToolIds.has(id) && isHarmonyOsPlatform()) && FeatureGate.toolEnabled(id)
  )
}

/** The tools that are offered now, on this device and by the remote switches. */
export function visible(): ToolItem[] {
  return all.filter(
    (tool) =>
      (!mergedToolAliasIds.has(tool.id) || visibleMergedMemberIds.has(tool.id)) &&
      tool.deliveryStatus !== 'prototype' &&
      available(tool),
  )
}

/** Finds members of merged centres and prototypes too, which no list offers. */
export function findById(id: string): ToolItem | undefined {
  const tool = toolsById.get(id)
  return tool && available(tool) ? tool : undefined
}

export function findByRoute(route: string): ToolItem | undefined {
  return all.find((tool) => tool.route === route && available(tool))
}
