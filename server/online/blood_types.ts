import { Hono } from 'hono'

const types = ['A', 'B', 'AB', 'O']
/** What a parent of the type can pass on: a type hides O behind A or B. */
const passedOn: Readonly<Record<string, readonly string[]>> = { A: ['A', 'O'], B: ['B', 'O'], AB: ['A', 'B'], O: ['O'] }

/** The blood types that children of two parents can have. */
export function bloodTypes(): Hono {
  return new Hono().get('/ext/free/api/bloodtype/', (c) => {
    const [father, mother] = [c.req.query('father') ?? '', c.req.query('mother') ?? ''].map((type) => passedOn[type])
    if (!father || !mother) return c.json({ code: 400, msg: '血型只有 A、B、AB 和 O' })
    const children = new Set(father.flatMap((one) => mother.map((other) => typeOf(one, other))))
    const listed = (possible: boolean) => types.filter((type) => children.has(type) === possible).join('、') || '无'
    return c.json({ code: 200, data: { possible: listed(true), impossible: listed(false) } })
  })
}

function typeOf(one: string, other: string): string {
  const genes = [...new Set([one, other])].filter((gene) => gene !== 'O')
  return genes.sort().join('') || 'O'
}
