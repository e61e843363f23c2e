import { Hono } from 'hono'
import { isPlainObject, textOf } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ServiceContext } from '../context'
import { bodyObject, shortBody } from '../requests'
import { addToCounts } from './tool_counts'

const mostEvents = 100

/** Of all events only one thing is kept: how often each tool was opened, by nobody in particular. */
export function eventRoutes({ database }: ServiceContext): Hono {
  const routes = new Hono()

  routes.post('/api/v1/events/batch', shortBody, async (c) => {
    const { events } = await bodyObject(c)
    const batch = Array.isArray(events) ? events.slice(0, mostEvents) : []
    const opened = batch.flatMap((event) => {
      if (!isPlainObject(event) || event.event_name !== 'tool_opened' || !isPlainObject(event.properties)) return []
      const tool = ToolRegistry.findById(textOf(event.properties.tool_id))
      return tool ? { tool_id: tool.id, opened: 1 } : []
    })
    await addToCounts(database, opened)
    return c.json({ accepted: batch.length })
  })

  // The second receiver of the same events: there is nothing more to learn from them.
  routes.all('/receiver/api/gp', (c) => c.json({}))

  return routes
}
