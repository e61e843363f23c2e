import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { websiteOf } from './websites'

const entry = { category: '学习资源', id: 'a', name: '甲', description: '说明', url: 'https://example.com/' }

test.each([
  [{}, { color: '#4d78b8', icon: 'school_rounded' }],
  [
    { category: '其他', tags: null, isFeatured: true },
    { color: '#607d8b', icon: 'public_rounded' },
  ],
])('a website with %o', (members, look) => {
  expect(websiteOf({ ...entry, ...members })).toMatchObject(look)
})

test.each([{ name: 1 }, { url: undefined }, { tags: '标签' }, { isFeatured: 'yes' }])('%o is refused', (members) => {
  expect(() => websiteOf({ ...entry, ...members })).toThrow('网站列表')
})

test('the directory holds each website once, at a safe address', () => {
  const websites = JSON.parse(readFileSync('public/assets/data/websites.json', 'utf8')).map(websiteOf)
  expect(new Set(websites.map(({ id }: { id: string }) => id)).size).toBe(websites.length)
  expect(websites.filter(({ url }: { url: string }) => !url.startsWith('https://'))).toEqual([])
})
