/*
 * Without arguments it prints the tickets from openTickets with their replies; with a ticket's id
 * and a text it hands both to answerTicket. Before either it checks that there is a database to
 * connect to, and both share the one connection, which is closed at the end whatever happened.
 */
import { existsSync } from 'node:fs'
import { dataFolder } from '../server/data_folder'
import { connect } from '../server/database/database'
import { fileIn } from '../server/database/engines'
import { answerTicket, openTickets } from '../server/gateway/ticket_desk'
import { printable } from '../server/printable'

const [id = '', ...words] = process.argv.slice(2)
const answer = words.join(' ').trim()
/**
 * The list prints this many characters of an id, and an answer needs at least as many: "ab12" only
 * gets the usage line.
 */
const shownId = 8

if (!process.env.DATABASE && !existsSync(fileIn(dataFolder()))) {
  console.error(
    `${dataFolder()} 里还没有数据库。请用服务器启动时的 DATA_DIR 或 DATABASE，或者先用 npm start 启动一次。`,
  )
  process.exit(1)
}
const { database } = connect(dataFolder())
try {
  if (!id) await list()
  else if (id.length < shownId || !answer) fail('用法：npm run feedback -- 工单号 回复内容')
  else if (await answerTicket(database, id, answer)) console.log('已回复，用户可在“我的工单”看到。')
  else fail(`没有找到工单 ${id}`)
} catch (error) {
  fail(`无法读取反馈：${(error as Error).message}`)
} finally {
  await database.destroy()
}

async function list(): Promise<void> {
  const tickets = await openTickets(database)
  for (const { id, created_at, category, platform, contact, content, replies } of tickets) {
    // A line break in one of these would split the ticket's heading.
    const about = [category, platform, contact].map((text) => printable(text).replaceAll('\n', ' '))
    console.log([id.slice(0, shownId), timeText(created_at), ...about].filter(Boolean).join('  '))
    console.log(indented(content))
    for (const { author_type, created_at, content } of replies) {
      console.log(indented(`${author_type === 'admin' ? '客服' : '用户'} ${timeText(created_at)}：${content}`))
    }
    console.log()
  }
  console.log(tickets.length === 0 ? '没有待回复的反馈。' : '回复：npm run feedback -- 工单号 回复内容')
}

function timeText(time: string): string {
  return new Date(time).toLocaleString('zh-CN', { dateStyle: 'short', timeStyle: 'short' })
}

function indented(text: string): string {
  // With the m flag ^ matches at each line, so "a\nb" becomes "  a\n  b".
  return printable(text).replace(/^/gm, '  ')
}

/**
 * Sets the exit code instead of leaving at once, so that the finally block still closes the
 * database.
 */
function fail(reason: string): void {
  console.error(reason)
  process.exitCode = 1
}
