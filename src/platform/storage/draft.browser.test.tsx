import { expect, test, vi } from 'vitest'
import { Draft } from './draft'
import { DraftStore } from './draft_store'

const open = (name: string) => Draft.open<string>({ name, until: 'cleared' })

async function leave(name: string, ...parts: string[]): Promise<void> {
  const draft = await open(name)
  draft.keep(() => parts)
  await draft.close()
}

test('only new parts are written; their order and what is gone are right all the same', async () => {
  await leave('order', 'a', 'b', 'b', 'c')
  const draft = await open('order')
  expect(draft.found).toEqual(['a', 'b', 'b', 'c'])
  const change = vi.spyOn(DraftStore, 'change')
  draft.keep(() => ['c', 'new', 'a'])
  await draft.close()
  expect(change.mock.calls.map(([, { put }]) => put.map(([part]) => part))).toEqual([['new']])
  const again = await open('order')
  expect(again.found).toEqual(['c', 'new', 'a'])
  again.clear()
  await again.close()
  expect((await DraftStore.heads()).filter(({ name }) => name === 'order')).toEqual([])
})

test('two pages have two drafts, and of those that closed pages leave the newest stay', async () => {
  const drafts = await Promise.all(['1', '2', '3', '4', '5'].map(() => open('many')))
  for (const [at, draft] of drafts.entries()) {
    draft.keep(() => [`text ${at}`])
    await draft.close()
  }
  const [newest] = await Promise.all([open('many'), open('other')])
  expect(newest.found).toEqual(['text 4'])
  const left = async () => (await DraftStore.heads()).filter(({ name }) => name === 'many')
  await expect.poll(left).toHaveLength(3)
})

test('pages that may store no files keep what is in them', async () => {
  const put = IDBObjectStore.prototype.put
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (value instanceof Blob) throw new DOMException('Error preparing Blob/File data', 'UnknownError')
    return put.call(this, value, key)
  })
  const openShots = () => Draft.open<Blob>({ name: 'shots', until: 'cleared' })
  const draft = await openShots()
  draft.keep(() => [new Blob(['shot'], { type: 'image/jpeg' })])
  await draft.close()
  const [shot] = (await openShots()).found
  expect([await shot?.text(), shot?.type]).toEqual(['shot', 'image/jpeg'])
})
