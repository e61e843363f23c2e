import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { AppAssets } from './app_assets'

test('every picture that the code names is there', () => {
  const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) => /\.(tsx?|css)$/.test(file))
  const named = sources.flatMap(
    (file) => readFileSync(join('src', file), 'utf8').match(/\bassets\/[\w/-]+\.avif/g) ?? [],
  )
  const premium = ToolRegistry.all
    .filter((tool) => tool.pageKind === 'premium')
    .map((tool) => AppAssets.premiumToolIllustration(tool.id))
  expect([...named, ...premium].filter((picture) => !existsSync(join('public', picture)))).toEqual([])
})
