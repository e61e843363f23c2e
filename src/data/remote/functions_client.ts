import { FunctionKeys, ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject, plainJsonIn } from '@/core/plain_object'
import { exchange, strictText } from '@/platform/http/exchange'
import { type CallState, uploadForm } from '@/platform/http/upload_form'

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

const endpoint = () => `${ServiceOrigins.functions}/api/functions/call`

/** Codes that mean success. */
const accepted = [0, 1, 200]

/** Calls a function of the gateway by the key that names it. */
export async function callFunction(
  apiKey: string,
  data: PlainObject,
  { seconds, signal }: CallRules,
): Promise<FunctionReply> {
  const { answer, bytes } = await exchange(
    endpoint(),
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Accept: 'application/json', 'app-id': FunctionKeys.app },
      body: JSON.stringify({ apiKey, data }),
      signal,
    },
    { headTime: seconds * 1000 },
  )
  const reply = answer.ok ? plainJsonIn(strictText(bytes)) : undefined
  return { status: answer.status, reply: isPlainObject(reply) ? reply : undefined }
}

interface FileCallRules extends CallRules {
  readonly hear?: (state: CallState) => void
}

/** The same for functions that work on files. The form names the function; only signed-in users may call them. */
export async function callWithFiles(
  form: FormData,
  token: string,
  { seconds, ...rules }: FileCallRules,
): Promise<FunctionReply<unknown>> {
  const headers = { Authorization: `Bearer ${token}`, 'app-id': FunctionKeys.app }
  const { status, text } = await uploadForm(endpoint(), form, { headers, answerTime: seconds * 1000, ...rules })
  return { status, reply: plainJsonIn(text) }
}

/** Whether a reply says that the call worked; one without a code does. */
export function isAccepted({ code }: PlainObject): boolean {
  const number = typeof code === 'string' ? Number(code.trim() || Number.NaN) : code
  return typeof number !== 'number' || Number.isNaN(number) || accepted.includes(Math.trunc(number))
}
