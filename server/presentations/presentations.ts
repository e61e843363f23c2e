import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { FormatError } from '@/core/errors'
import { textOf } from '@/core/plain_object'
import type { ServiceContext } from '../context'
import type { Sessions } from '../gateway/sessions'
import { runJob } from '../heavy_work/run_job'
import { askAi } from '../online/ai'
import type { Ask } from '../online/ask'
import { bodyObject, clientAddress, shortBody, withDetail } from '../requests'
import { randomToken } from '../secrets'
import { designs } from './designs'
import { drawDesign } from './draw_design'

const minute = 60_000
/** Finished files wait in memory: without pictures they are small. */
const life = 30 * minute
/** What each visitor may have, and how many of these in the making. */
const most = { files: 10, unfinished: 3 }
/** A little less than the page waits for an outline. */
const patience = 110_000
const instructions =
  '请为用户给出的主题写一份中文演示文稿的大纲，只输出大纲本身。第一行是“# 标题”；然后是 4 到 6 个“## 章节”；每章有 2 到 4 个“### 小节”；每个小节下有 2 到 4 行以“- ”开头的要点，每行不超过 40 字。不编造数据和来源。'

interface Task {
  readonly owner: string
  file?: Uint8Array<ArrayBuffer>
  error?: string
}

/** Makes presentations of outlines. Who signed in gets a task, whose name alone opens its file. */
export function presentations(context: ServiceContext, ask: Ask, sessions: Pick<Sessions, 'of'>): Hono {
  const tasks = new Map<string, Task>()
  const routes = new Hono().basePath('/api/v1/ppt')
  routes.onError(withDetail(context))

  routes.get('/templates', (c) => c.json({ data: Object.entries(designs).map(([id, { name }]) => ({ id, name })) }))

  routes.get('/banner', async (c) => {
    const id = c.req.query('id') ?? ''
    const design = Object.hasOwn(designs, id) ? designs[id] : undefined
    if (!design) throw new HTTPException(404, { message: '没有这个模板' })
    return c.body(await drawDesign(design), 200, { 'Content-Type': 'image/png' })
  })

  routes.post('/outline', shortBody, async (c) => {
    await sessions.of(c)
    const topic = textOf((await bodyObject(c)).topic).trim()
    if (!topic || topic.length > 2000) throw new HTTPException(400, { message: '请输入 2000 字以内的主题' })
    const { answer } = await askAi(context, ask, { instructions, text: topic, owner: clientAddress(c), patience })
    // The page joins real lines, as some services break them anywhere.
    return c.text(answer.replace(/\r?\n/g, '\\n'))
  })

  const make = async (task: Task, design: string, outline: string) => {
    try {
      task.file = new Uint8Array(await runJob('presentation', [design, outline], { most: minute, owner: task.owner }))
    } catch (error) {
      const isOwn = error instanceof FormatError
      if (!isOwn) context.print(`演示文稿出错：${error}`)
      task.error = isOwn ? error.message : '生成失败，请稍后重试'
    }
  }

  routes.post('/create', shortBody, async (c) => {
    await sessions.of(c)
    const { id, content } = await bodyObject(c)
    if (!Object.hasOwn(designs, textOf(id))) return c.json({ code: 404, msg: '没有这个模板，请重新选择' })
    if (!textOf(content).trim()) return c.json({ code: 400, msg: '大纲是空的' })
    const owner = clientAddress(c)
    const own = Array.from(tasks).filter(([, task]) => task.owner === owner)
    if (own.filter(([, { file, error }]) => !file && !error).length >= most.unfinished) {
      return c.json({ code: 429, msg: '前面的演示文稿还在生成，请等它们完成后重试' })
    }
    if (own[0] && own.length >= most.files) tasks.delete(own[0][0])
    const name = randomToken()
    const task: Task = { owner }
    tasks.set(name, task)
    setTimeout(() => tasks.delete(name), life).unref()
    void make(task, textOf(id), textOf(content))
    return c.json({ code: 200, data: { task_id: name } })
  })

  const taskOf = (name = '') => {
    const task = tasks.get(name)
    if (!task) throw new HTTPException(404, { message: '这份演示文稿已经过期，请重新创建' })
    return task
  }

  routes.get('/query', (c) => {
    const { file, error } = taskOf(c.req.query('task_id'))
    return c.json({ data: { status: file ? 'success' : error ? 'error' : 'running', error } })
  })

  routes.get('/download', (c) => {
    const { file } = taskOf(c.req.query('task_id'))
    if (!file) throw new HTTPException(409, { message: '演示文稿还没有完成' })
    return c.body(file, 200, {
      'Content-Type': 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    })
  })

  return routes
}
