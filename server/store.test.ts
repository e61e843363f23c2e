import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { openDocument } from './store'

const context = () => ({ dataDir: mkdtempSync(join(tmpdir(), 'tessel-')), print: () => {} })

test('every change is in the file when it is acknowledged, however quickly they come', async () => {
  const at = context()
  const list = openDocument(at, 'list.json', { items: [] as number[] })
  const onDisk = (): number[] => JSON.parse(readFileSync(join(at.dataDir, 'list.json'), 'utf8')).items
  const all = Array.from({ length: 50 }, (_, item) => item)
  const found = await Promise.all(
    all.map(async (item) => {
      if (item % 7 === 0) await new Promise((resolve) => setTimeout(resolve, item / 7))
      await list.change(({ items }) => items.push(item))
      return onDisk().includes(item)
    }),
  )
  expect(found).toEqual(all.map(() => true))
  expect(openDocument(at, 'list.json', { items: [] }).value.items.length).toBe(50)
})

test('a file that cannot be read is set aside, not overwritten', async () => {
  const at = context()
  writeFileSync(join(at.dataDir, 'list.json'), '{"items":[1,')
  await openDocument(at, 'list.json', { items: [] as number[] }).change(({ items }) => items.push(2))
  const aside = readdirSync(at.dataDir).find((name) => name.includes('unreadable')) ?? ''
  expect(readFileSync(join(at.dataDir, aside), 'utf8')).toBe('{"items":[1,')
})
