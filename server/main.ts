import { createServer } from 'node:http'
import { createServer as createSecureServer } from 'node:https'
import { type AddressInfo, isIPv6 } from 'node:net'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { createApp } from './app'
import { endSlowRequests, endUnreadAnswers, oneByOne } from './connections'
import { openDataFolder, writing } from './data_folder'
import { openDatabase } from './database/database'
import { type Front, frontOf } from './front'
import { certificateFor, homeAddress, qrCode } from './phone'
import { relayToken } from './relay/token'
import { appFiles } from './static/app_files'

const forPhone = process.argv.includes('--phone')
const port = Number(process.env.PORT || 8321)
const print = (line: string) => console.log(line)

function stop(reason: string): never {
  console.error(reason)
  process.exit(1)
}

function readFront(): Front {
  try {
    return frontOf(process.env)
  } catch (error) {
    stop(`${(error as Error).message}。`)
  }
}

if (!Number.isInteger(port) || port < 0 || port > 65_535) stop('PORT 须为 0 到 65535 的整数。')
const { LISTEN } = process.env
const host = forPhone ? homeAddress() : LISTEN || 'localhost'
if (!host) stop('没有找到家庭网络，请先连接 Wi-Fi 或网线。')

const front = readFront()
const dataDir = await openDataFolder()
const database = await openDatabase(dataDir, print).catch((error) => stop(`无法打开数据库：${error.message}`))
const token = await relayToken(database)
const testSwitches = process.argv.includes('--test-switches')
const app = writing(() => createApp({ dataDir, database, print, relay: { token }, testSwitches, front }))
app.route('/', appFiles(fileURLToPath(new URL('../dist', import.meta.url)), token))

const answer = oneByOne(getRequestListener(app.fetch))
const limits = { maxHeaderSize: 256 * 1024 } // a request to the relay carries an address and headers in one header
const server = forPhone
  ? createSecureServer({ ...limits, ...(await certificateFor(host, dataDir)) }, answer)
  : createServer(limits, answer)

endSlowRequests(server)
endUnreadAnswers(server)
server.on('error', (error: NodeJS.ErrnoException) =>
  stop(
    error.code === 'EADDRINUSE'
      ? `端口 ${port} 已被占用。请关闭占用它的程序后重试；用 PORT 换端口会看不到原来保存的数据。`
      : `无法启动：${error.message}`,
  ),
)
// With a short queue nobody gets in while somebody opens thousands of connections.
server.listen(port, LISTEN || (forPhone ? '0.0.0.0' : '127.0.0.1'), 4096, () => {
  const place = `${isIPv6(host) ? `[${host}]` : host}:${(server.address() as AddressInfo).port}`
  const address = `${forPhone ? 'https' : 'http'}://${place}`
  print(`Tessel 已启动：${address}`)
  if (forPhone) print(`${qrCode(address)}\n手机连接同一网络后扫码打开。浏览器提示证书不受信任时，选择继续访问。`)
})
