import { FunctionKeys, ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { exchange, strictText } from '@/platform/http/exchange'

/** An answer of the functions gateway: its status, and the reply where it is JSON. */
export interface FunctionReply<Reply = PlainObject> {
  readonly status: number
  readonly reply?: Reply
}

interface CallRules {
  /** For the head of the answer, and as long again for its body. */
  readonly seconds: number
  readonly signal?: AbortSignal
}

/** Codes that mean success. */
const accepted = [0, 1, 200]

/** Calls a function of the gateway by the key that names it. */
export async function callFunction(apiKey: string, data: PlainObject, rules: CallRules): Promise<FunctionReply> {
  const body = JSON.stringify({ apiKey, data })
  const { status, reply } = await post(body, { 'Content-Type': 'application/json' }, rules)
  return { status, reply: isPlainObject(reply) ? reply : undefined }
}

/** The same for functions that work on files. The form names the function; only signed-in users may call them. */
export function callWithFiles(form: FormData, token: string, rules: CallRules): Promise<FunctionReply<unknown>> {
  return post(form, { Authorization: `Bearer ${token}` }, rules)
}

async function post(
  body: string | FormData,
  headers: Readonly<Record<string, string>>,
  { seconds, signal }: CallRules,
): Promise<FunctionReply<unknown>> {
  const { answer, bytes } = await exchange(
    `${ServiceOrigins.functions}/api/functions/call`,
    { method: 'POST', headers: { ...headers, Accept: 'application/json', 'app-id': FunctionKeys.app }, body, signal },
    { headTime: seconds * 1000 },
  )
  return { status: answer.status, reply: answer.ok ? parseJson(strictText(bytes)) : undefined }
}

/** Undefined when the text is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Whether a reply says that the call worked; one without a code does. */
export function isAccepted({ code }: PlainObject): boolean {
  const number = typeof code === 'string' ? Number(code.trim() || Number.NaN) : code
  return typeof number !== 'number' || Number.isNaN(number) || accepted.includes(Math.trunc(number))
}
