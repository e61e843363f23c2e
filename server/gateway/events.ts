import { Hono } from 'hono'
import { isPlainObject, textOf } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ServiceContext } from '../context'
import { bodyObject, shortBody } from '../requests'
import { openDocument } from '../store'

const mostEvents = 100

export type ToolUses = ReturnType<typeof openToolUses>

/** Of all events only one thing is kept: how often each tool was opened, by nobody in particular. */
export function openToolUses(context: ServiceContext) {
  const data = openDocument(context, 'tool_uses.json', { opened: {} as Record<string, number> })
  const routes = new Hono()

  routes.post('/api/v1/events/batch', shortBody, async (c) => {
    const { events } = await bodyObject(c)
    const batch = Array.isArray(events) ? events.slice(0, mostEvents) : []
    const opened = batch.flatMap((event) => {
      if (!isPlainObject(event) || event.event_name !== 'tool_opened' || !isPlainObject(event.properties)) return []
      return ToolRegistry.findById(textOf(event.properties.tool_id))?.id ?? []
    })
    if (opened.length > 0) {
      await data.change(({ opened: counts }) => {
        for (const id of opened) counts[id] = (counts[id] ?? 0) + 1
      })
    }
    return c.json({ accepted: batch.length })
  })

  // The second receiver of the same events: there is nothing more to learn from them.
  routes.all('/receiver/api/gp', (c) => c.json({}))

  return { routes, count: (toolId: string) => data.value.opened[toolId] ?? 0 }
}
