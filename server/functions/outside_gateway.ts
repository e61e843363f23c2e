import { openAsBlob } from 'node:fs'
import { HTTPException } from 'hono/http-exception'
import { type AddressRule, isPublicAddress } from '../relay/guarded_agent'
import type { Upload } from '../upload'
import { leaveTurn } from '../visitor_turns'

/** Pages wait for 50 seconds. */
const patience = 45_000

/** Another gateway that does some of the work, as the server's settings say. */
export interface OutsideGateway {
  /** Its origin, such as "https://functions.example.com". */
  readonly address: string
  /** The keys that it gave out: "app", and one for each function that it shall do. */
  readonly keys: URLSearchParams
  /** Where its results may lie. */
  readonly isAllowed: AddressRule
}

export function outsideGateway(): OutsideGateway {
  const { FUNCTIONS_ADDRESS = '', FUNCTIONS_KEYS = '' } = process.env
  return { address: FUNCTIONS_ADDRESS, keys: new URLSearchParams(FUNCTIONS_KEYS), isAllowed: isPublicAddress }
}

/** Passes a call on and gives the reply, in which `rename` replaces the addresses of results. */
export async function callOutside(
  { address, keys }: OutsideGateway,
  { fields, files }: Upload,
  rename: (address: string) => string,
  signal: AbortSignal,
): Promise<unknown> {
  const body = new FormData()
  const key = keys.get(fields.apiKey ?? '') ?? ''
  for (const [name, value] of Object.entries({ ...fields, apiKey: key })) body.append(name, value)
  for (const { field, name, path } of files) body.append(field, await openAsBlob(path), name)
  const headers = { 'app-id': keys.get('app') ?? '' }
  const answer = await fetch(`${address}/api/functions/call`, { method: 'POST', headers, body, signal })
  if (!answer.ok) throw new Error(`the outside gateway answered ${answer.status}`)
  return withNames(await answer.text(), rename)
}

/** Passes on a call without files. The reply comes back unchanged, its status too. */
export async function passCallOn({ address, keys }: OutsideGateway, name: string, data: unknown): Promise<Response> {
  const headers = { 'app-id': keys.get('app') ?? '', 'Content-Type': 'application/json', Accept: 'application/json' }
  const body = JSON.stringify({ apiKey: keys.get(name), data })
  const signal = AbortSignal.timeout(patience)
  leaveTurn()
  try {
    const answer = await fetch(`${address}/api/functions/call`, { method: 'POST', headers, body, signal })
    const text = await answer.text()
    return new Response(text, { status: answer.status, headers: { 'Content-Type': 'application/json' } })
  } catch {
    throw new HTTPException(502, { message: '解析服务没有回答，请稍后重试' })
  }
}

/** Addresses may lie anywhere in a reply, also in JSON within its texts. */
function withNames(json: string, rename: (address: string) => string): unknown {
  return JSON.parse(json, (_, value) => {
    if (typeof value !== 'string') return value
    if (/^\s*https?:\/\//.test(value)) return rename(value.trim())
    try {
      return /^\s*[{[]/.test(value) ? JSON.stringify(withNames(value, rename)) : value
    } catch {
      return value
    }
  })
}
