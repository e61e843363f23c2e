import type { Context } from 'hono'
import { stream } from 'hono/streaming'
import type { WorkState } from '../heavy_work/quick_first'

const beat = 5000
const blanks: Readonly<Record<WorkState, string>> = { waiting: ' ', working: '\n' }

/**
 * A JSON reply that may be long in coming. Blanks before it keep the connection open and tell how the call stands: a
 * space that it waits for its turn, a line end that the work goes on.
 */
export function patientReply(c: Context, run: (hear: (state: WorkState) => void) => Promise<unknown>): Response {
  c.header('Content-Type', 'application/json')
  c.header('Cache-Control', 'no-store')
  return stream(c, async (reply) => {
    let blank = blanks.waiting
    const tell = () => void reply.write(blank)
    const work = run((state) => {
      blank = blanks[state]
      tell()
    })
    tell()
    const timer = setInterval(tell, beat)
    const answer = await work.finally(() => clearInterval(timer))
    await reply.write(JSON.stringify(answer))
  })
}
