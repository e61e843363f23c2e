import { expect, test, vi } from 'vitest'
import { Draft, type DraftForm } from './draft'
import { DraftStore } from './draft_store'

const nobodys = '_nobody'
const open = (name: string, owner = '', form: Partial<DraftForm<string>> = {}) =>
  Draft.open<string>({ name, until: 'cleared', ...form }, () => [owner, nobodys])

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

test('a long text is stored whole, though it is written in pieces', async () => {
  const draft = await open('long')
  const parts = Array.from({ length: 11 }, (_, at) => `part ${at}`)
  draft.keep(() => parts)
  const isWritten = async () =>
    (await DraftStore.heads()).some(({ name, order }) => name === 'long' && order.length > 0)
  await expect.poll(isWritten).toBe(true)
  await draft.close()
  expect((await open('long')).found).toEqual(parts)
})

test('every page has a draft of its own, and of those that closed pages leave only large ones go', async () => {
  const sweep = async (name: string, form: Partial<DraftForm<string>>) => {
    const drafts: Draft<string>[] = []
    // One after the other: the page opened last is the one that the tab remembers.
    while (drafts.length < 5) drafts.push(await open(name, '', form))
    for (const [at, draft] of drafts.entries()) {
      draft.keep(() => [`text ${at}`])
      await draft.close()
    }
    expect((await open(name, '', form)).found).toEqual(['text 4'])
  }
  await DraftStore.change('old', { put: [['', 1]], head: { id: 'old', name: 'letters', savedAt: 0, order: [1] } })
  await sweep('texts', {})
  await sweep('pictures', { isLarge: true })
  const left = async (wanted: string) => (await DraftStore.heads()).filter(({ name }) => name === wanted)
  await expect.poll(() => left('pictures')).toHaveLength(3)
  expect(await left('texts')).toHaveLength(5)
  expect(await left('letters')).toHaveLength(1)
})

test('nobody finds what another account wrote, and what was written signed out goes along with who signs in', async () => {
  const found = async (owner: string) => {
    const draft = await open('diary', owner)
    await draft.close()
    return draft.found
  }
  const write = async (owner: string, text: string) => {
    const draft = await open('diary', owner)
    draft.keep(() => [text])
    await draft.close()
  }
  await write('', 'first account')
  expect(await found(nobodys)).toEqual([])
  await write(nobodys, 'signed out')
  expect(await found('_b')).toEqual(['signed out'])
  expect(await found(nobodys)).toEqual([])
  expect(await found('')).toEqual(['first account'])
  await DraftStore.removeOf('')
  expect(await found('')).toEqual([])
  expect(await found('_b')).toEqual(['signed out'])
})

test('a database that never answers holds up no page', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const silent = vi.spyOn(DraftStore, 'heads').mockReturnValue(new Promise(() => {}))
  const opening = open('silent')
  await vi.advanceTimersByTimeAsync(3000)
  expect((await opening).found).toEqual([])
  silent.mockRestore()
  vi.useRealTimers()
})

test('pages that may store no files keep what is in them', async () => {
  const put = IDBObjectStore.prototype.put
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (value instanceof Blob) throw new DOMException('Error preparing Blob/File data', 'UnknownError')
    return put.call(this, value, key)
  })
  const openShots = () => Draft.open<Blob>({ name: 'shots', until: 'cleared' }, () => ['', nobodys])
  const draft = await openShots()
  draft.keep(() => [new Blob(['shot'], { type: 'image/jpeg' })])
  await draft.close()
  const [shot] = (await openShots()).found
  expect([await shot?.text(), shot?.type]).toEqual(['shot', 'image/jpeg'])
})
