import { type JsonObject, type JsonValue, parseJson } from '@/core/json'
import { memberOf, readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

export interface Template {
  readonly id: string
  readonly name: string
}

const mostTemplates = 20

/** The list stands alone, or in one or two objects. */
export function readTemplates(reply: string): readonly Template[] {
  const whole = parseJson(reply)
  const outer = whole instanceof Map ? firstOf(whole, 'data', 'result') : whole
  const list = outer instanceof Map ? (firstOf(outer, 'data', 'list') ?? []) : outer
  if (!Array.isArray(list)) return []
  const templates: Template[] = []
  for (const entry of list) {
    const template = memberOf(entry)
    const id = textIn(template, 'id') ?? ''
    if (!id || id.startsWith('.')) continue
    templates.push({ id, name: textIn(template, 'name') ?? textIn(template, 'title') ?? id })
    if (templates.length === mostTemplates) break
  }
  return templates
}

/** Its lines are parted by the two characters "\n"; real line feeds may stand anywhere. */
export function readOutline(reply: string): string {
  const lines = reply.split('\n').filter((line) => line !== '[SUCCESS]' && line !== '[ERROR]')
  const outline = trim(lines.join('').replaceAll('\\n', '\n'))
  if (!outline) throw exception('来源 AI 未返回大纲')
  const refusal = outline.startsWith('{') && refusalIn(outline)
  if (!refusal) return outline
  throw exception(`来源 AI 暂时不可用（${refusal}），可稍后重试，或在下方手动粘贴大纲后直接创建`)
}

/** The name of the task that makes the file. */
export function readTask(reply: string): string {
  const answer = readReply(reply)
  const data = answer.get('data') ?? null
  const id = data instanceof Map ? textIn(data, 'task_id') : textIn(answer, 'data')
  if (textIn(answer, 'code') !== '200' || !id) throw exception(textIn(answer, 'msg') ?? '创建任务失败')
  return id
}

/** Whether the file is there. */
export function readTaskState(reply: string): boolean {
  const data = readReply(reply).get('data')
  if (!(data instanceof Map)) return false
  const state = textIn(data, 'status')
  if (state === 'error') throw exception(textIn(data, 'error') ?? '任务失败')
  return state === 'success'
}

export function exception(text: string): Error {
  return new Error(`Exception: ${text}`)
}

function firstOf(object: JsonObject, ...keys: readonly string[]): JsonValue {
  return keys.map((key) => object.get(key) ?? null).find((value) => value !== null) ?? null
}

/** Undefined for outlines that only begin like a refusal. */
function refusalIn(text: string): string | undefined {
  try {
    const reply = readReply(text)
    return reply.get('code') === 200n ? undefined : (textIn(reply, 'msg') ?? '服务异常')
  } catch {
    return undefined
  }
}
