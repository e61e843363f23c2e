import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject, textOf } from '@/core/plain_object'
import type { ServiceContext } from '../context'
import { type Database, transaction } from '../database/database'
import { openFairQueue } from '../fair_queue'
import { bearerToken, bodyObject, clientAddress, fieldsBody, printFault } from '../requests'
import { hashPassword, passwordMatches } from '../secrets'
import { AccountError } from './account_error'
import type { Account, Accounts } from './accounts'
import { openAvatars } from './avatars'
import { visitorLimit } from './try_limit'
import { verificationCodes } from './verification_codes'

const quarterHour = 15 * 60_000
const day = 24 * 60 * 60_000

/**
 * Sign-in, registration and the profile. Every reply is `{ code, message, data }`; code 0 is success.
 * `remove` deletes an account with all that belongs to it, also at the other services.
 */
export function accountService(
  context: ServiceContext,
  accounts: Accounts,
  remove: (account: Account, trx: Database) => Promise<void>,
): Hono {
  const codes = verificationCodes(context)
  const avatars = openAvatars(context)
  // A password takes a quarter of a second of a processor.
  const queue = openFairQueue(4, 3)
  const whenFree = (c: Context, run: () => Promise<unknown>) =>
    queue(run, { owner: clientAddress(c), signal: c.req.raw.signal })
  const wrongTries = visitorLimit(context.database, 'passwords', 8, quarterHour)
  const registrations = visitorLimit(context.database, 'registrations', 200, day)

  /** The account among these that has the password. Wrong tries lock only the account, and only at this address. */
  const withPassword = async (c: Context, among: readonly Account[], password: string) => {
    let isLocked = false
    for (const account of among) {
      if (!account.password) continue
      if (!(await wrongTries.take(clientAddress(c), account.id))) isLocked = true
      else if (await passwordMatches(password, account.password)) {
        await wrongTries.clear(clientAddress(c), account.id)
        return account
      }
    }
    if (isLocked) throw new AccountError('密码输错次数较多，请 15 分钟后再试')
    return undefined
  }

  const logInByPassword = async (c: Context, name: string, password: string) => {
    const among = await accounts.findByName(name)
    if (among.length === 0) throw new AccountError('账号不存在')
    if (!among.some((account) => account.password)) {
      throw new AccountError('这个账号还没有设置密码，请用手机验证码登录')
    }
    const account = await withPassword(c, among, password)
    if (!account) throw new AccountError('账号或密码不正确')
    return account
  }

  const logInByPhone = async (c: Context, phone: string, code: string) => {
    await codes.redeem(phone, code, clientAddress(c))
    const known = await accounts.findByPhone(phone)
    if (known) return known
    const named = (await accounts.findByName(phone)).find((account) => !account.phone && !account.email)
    if (!named) return accounts.create({ phone })
    // Most people register with their own number. Should it have been somebody else, the password lets them in no more.
    const proved = { phone, password: undefined }
    await accounts.updateAndLogOut(named, proved)
    return { ...named, ...proved }
  }

  const signedIn = async (account: Account) => ({ access_token: await accounts.logIn(account), ...profile(account) })

  const service = new Hono()
  service.onError((error, c) => {
    if (error instanceof AccountError) return c.json(refusal(error.message))
    if (error instanceof HTTPException) return c.json(refusal(error.message), error.status)
    printFault(context, c, '账号服务', error)
    return c.json(refusal('服务暂时出错，请稍后再试'), 500)
  })

  /** A route whose result is the data of a success reply. */
  const post = (path: string, handle: (body: Record<string, unknown>, c: Context) => Promise<unknown>) =>
    service.post(path, fieldsBody, async (c) => {
      const body = await bodyObject(c)
      return c.json(success(await whenFree(c, () => handle(body, c))))
    })

  /** The same for the user whom the access token belongs to. */
  const postAs = (
    path: string,
    handle: (account: Account, body: Record<string, unknown>, c: Context) => Promise<unknown>,
  ) =>
    service.post(path, fieldsBody, async (c) => {
      const account = await accounts.owner(bearerToken(c))
      const body = await bodyObject(c)
      return c.json(success(await whenFree(c, () => handle(account, body, c))))
    })

  post('/api/auth/login', async ({ method, data }, c) => {
    const fields = isPlainObject(data) ? data : {}
    const account =
      method === 'phone'
        ? await logInByPhone(c, validPhone(fields.phone), textOf(fields.code))
        : await logInByPassword(c, textOf(fields.username).trim(), textOf(fields.password))
    return signedIn(account)
  })

  post('/api/auth/register', async ({ data }, c) => {
    const fields = isPlainObject(data) ? data : {}
    const username = validUsername(fields.username)
    const password = validPassword(fields.password)
    if (!(await registrations.take(clientAddress(c)))) throw new AccountError('你的网络今天注册的账号太多，请明天再试')
    return signedIn(await accounts.create({ username, password: await hashPassword(password) }))
  })

  // Waits for nobody: the page that asks for it may be closing.
  service.post('/api/auth/logout', async (c) => {
    await accounts.endLogin(bearerToken(c))
    return c.json(success(undefined))
  })

  post('/api/auth/sendSmsCode', async ({ phone }, c) => {
    await codes.send('短信', validPhone(phone), clientAddress(c))
  })

  post('/api/auth/sendEmailCode', async ({ email }, c) => {
    await codes.send('邮箱', validEmail(email), clientAddress(c))
  })

  service.get('/api/user/getUserInfo', async (c) => c.json(success(profile(await accounts.owner(bearerToken(c))))))

  postAs('/api/user/updateNickname', async (account, body) => {
    const nickname = textOf(body.nickname).trim()
    if (!nickname || nickname.length > 50) throw new AccountError('昵称请用 1 到 50 个字符')
    await accounts.update(account, { nickname })
  })

  postAs('/api/user/updateUserName', async (account, body) => {
    const username = validUsername(body.username)
    const taken = '这个用户名已有人使用，请换一个'
    if ((await accounts.findByName(username)).some(({ id }) => id !== account.id)) throw new AccountError(taken)
    await accounts.update(account, { username }, taken)
  })

  postAs('/api/user/updatePhone', async (account, body, c) => {
    const phone = validPhone(body.phone)
    const taken = '手机号已被绑定'
    if (((await accounts.findByPhone(phone)) ?? account).id !== account.id) throw new AccountError(taken)
    await codes.redeem(phone, textOf(body.code), clientAddress(c))
    await accounts.update(account, { phone }, taken)
  })

  postAs('/api/user/updateEmail', async (account, body, c) => {
    const email = validEmail(body.email)
    const taken = '邮箱已被绑定'
    if (((await accounts.findByEmail(email)) ?? account).id !== account.id) throw new AccountError(taken)
    await codes.redeem(email, textOf(body.code), clientAddress(c))
    await accounts.update(account, { email }, taken)
  })

  postAs('/api/user/updatePassword', async (account, body, c) => {
    const old = textOf(body.old_password)
    const password = validPassword(body.new_password)
    if (password !== body.confirm_password) throw new AccountError('两次输入的新密码不一致')
    if (account.password) {
      if (!(await withPassword(c, [account], old))) throw new AccountError('旧密码不正确')
      if (password === old) throw new AccountError('新密码不能与旧密码相同')
    }
    await accounts.updateAndLogOut(account, { password: await hashPassword(password) }, bearerToken(c))
  })

  postAs('/api/exs.oss/create_upload_url', async ({ id }) => ({ upload_url: await avatars.createUpload(id) }))

  postAs('/api/user/updateAvatar', async (account, body) => {
    const avatar = await avatars.keep(account.id, textOf(body.avatar))
    await accounts.update(account, { avatar })
    await avatars.removeFormer(account.id, avatar)
    return { avatar }
  })

  postAs('/api/user/destory', async (account, body, c) => {
    if (!account.password) throw new AccountError('请先在“登录密码”里设置密码，再注销账号')
    if (!(await withPassword(c, [account], textOf(body.password)))) throw new AccountError('密码错误')
    await transaction(context.database, (trx) => remove(account, trx))
  })

  service.get('/api/huawei/capabilities', (c) => c.json(success({ harmony_app: false })))

  service.route('/', avatars.routes)
  return service
}

function success(data: unknown) {
  return { code: 0, message: '', data: data ?? {} }
}

function refusal(message: string) {
  return { code: 1, message, data: {} }
}

function profile({ password: _, ...shown }: Account) {
  return shown
}

function validUsername(value: unknown): string {
  const username = textOf(value).trim()
  if (!/^\P{C}{1,50}$/u.test(username)) throw new AccountError('用户名请用 1 到 50 个字符')
  return username
}

function validPassword(value: unknown): string {
  const password = textOf(value)
  if (password.length < 6) throw new AccountError('密码至少需要 6 个字符')
  return password
}

function validPhone(value: unknown): string {
  const phone = textOf(value).trim()
  if (!/^1\d{10}$/.test(phone)) throw new AccountError('手机号格式不正确')
  return phone
}

function validEmail(value: unknown): string {
  const email = textOf(value).trim().toLowerCase()
  if (email.length > 254 || !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw new AccountError('邮箱格式不正确')
  return email
}
