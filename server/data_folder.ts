import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { accessSync, constants, mkdirSync, openSync, realpathSync } from 'node:fs'
import { createServer } from 'node:net'
import { join, resolve } from 'node:path'

/** Global, because Vite restarts within its process and loads this module anew. */
const own = globalThis as { dataFolder?: string }

export function dataFolder(): string {
  return resolve(process.env.DATA_DIR || 'data')
}

/** The folder of the server's data, for this process alone: two would clear away each other's files. */
export async function openDataFolder(): Promise<string> {
  const folder = dataFolder()
  writing(() => {
    mkdirSync(folder, { recursive: true, mode: 0o700 })
    accessSync(folder, constants.W_OK)
  })
  if (own.dataFolder === folder) return folder
  try {
    await lock(realpathSync.native(folder))
    own.dataFolder = folder
  } catch (error) {
    // A system that has no such locks goes without.
    if (!['EADDRINUSE', 'EAGAIN'].includes(String((error as NodeJS.ErrnoException).code))) return folder
    console.error(`另一个 Tessel 正在使用数据文件夹 ${folder}。请先关闭它，或者用 DATA_DIR 换一个文件夹。`)
    process.exit(1)
  }
  return folder
}

/** Does what needs files in the data folder, or ends the process with a sentence about the one that can't be written. */
export function writing<Value>(run: () => Value): Value {
  try {
    return run()
  } catch (error) {
    const { path } = error as NodeJS.ErrnoException
    if (!path) throw error
    console.error(`无法写入 ${path}。请检查它的权限和所在的磁盘，或者用 DATA_DIR 换一个文件夹。`)
    process.exit(1)
  }
}

/** The system itself ends these locks with the process, however that ends. Nothing stays that could stop a later start. */
async function lock(folder: string): Promise<void> {
  const name = `tessel-${createHash('sha256').update(folder).digest('hex')}`
  const socket = { linux: `\0${name}`, win32: `\\\\.\\pipe\\${name}` }[process.platform as string]
  if (socket) await once(createServer().unref().listen(socket), 'listening')
  else openSync(join(folder, 'lock'), constants.O_RDWR | constants.O_CREAT | constants.O_NONBLOCK | exclusiveLock)
}

/** O_EXLOCK of macOS and its relatives, which Node doesn't name. */
const exclusiveLock = 0x20
