import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'

/** This service has no agreement with the makers of other apps, and says so. */
export function otherSignInRoutes(): Hono {
  const routes = new Hono()
  const refuse = (name: string) => () => {
    throw new HTTPException(501, { message: `本服务没有开通${name}登录，请用手机号或账号密码登录` })
  }
  routes.post('/api/v1/auth/wechat/app/login', refuse('微信'))
  routes.post('/api/v1/auth/wechat/mini-program/app-login/poll', refuse('微信'))
  routes.post('/api/v1/auth/qq/app/login', refuse(' QQ '))
  routes.get('/api/v1/auth/qq/session/:id', refuse(' QQ '))
  return routes
}
