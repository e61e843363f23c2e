import { Hono } from 'hono'
import { expect, test } from 'vitest'
import { shortBody } from './requests'
import { askOutside, inTurn, leaveTurn } from './visitor_turns'

test('a visitor’s many requests hold up nobody else’s, and those that wait for another site nobody’s', async () => {
  const begun: string[] = []
  let end = () => {}
  const work = new Promise<void>((done) => {
    end = done
  })
  const app = new Hono()
  app.use(inTurn((c) => c.req.query('of') ?? '')).get('/:kind', async (c) => {
    if (c.req.param('kind') === 'patient') leaveTurn()
    begun.push(c.req.query('of') ?? '')
    await work
    return c.text('')
  })
  const ask = (count: number, path: string) => Array.from({ length: count }, () => app.request(path))
  const all = [...ask(15, '/patient?of=school'), ...ask(15, '/busy?of=many'), ...ask(1, '/busy?of=one')]
  await expect.poll(() => begun.toSorted()).toEqual([...Array(6).fill('many'), 'one', ...Array(15).fill('school')])
  end()
  await Promise.all(all)
  expect(begun).toHaveLength(31)
})

test('bodies that never come and silent sites hold up nothing else, and only so many sites are asked at a time', async () => {
  let asked = 0
  const silence = async () => {
    asked++
    return new Promise<never>(() => {})
  }
  const app = new Hono().use(inTurn(() => 'home'))
  app.post('/', shortBody, (c) => c.text(''))
  app.get('/site', () => askOutside(silence)).get('/', (c) => c.text('page'))
  for (let count = 0; count < 150; count++) {
    void app.request('/', { method: 'POST', body: new ReadableStream(), duplex: 'half' } as RequestInit)
    void app.request('/site')
  }
  expect(await (await app.request('/')).text()).toBe('page')
  expect(asked).toBe(100)
})

test('what was given up while it waited ends without work and without an error', async () => {
  const app = new Hono()
  app.use(inTurn(() => '')).get('/', () => {
    throw new Error('nobody asks for this any more')
  })
  expect((await app.request('/', {}, { incoming: { socket: { destroyed: true } } })).ok).toBe(true)
})
