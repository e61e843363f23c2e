/** What the account service says, and what the user reads instead. The first row that occurs in the message counts. */
const friendlyTexts: readonly (readonly [pattern: string, text: string])[] = [
  ['验证码格式错误', '验证码不正确，请重新输入'],
  ['验证码错误', '验证码不正确，请重新输入'],
  ['验证码已过期', '验证码已过期，请重新获取'],
  ['验证码已使用', '验证码已使用，请重新获取'],
  ['当日', '今日验证码获取次数已达上限，明天再试'],
  ['次数超限', '今日验证码获取次数已达上限，明天再试'],
  ['频繁', '获取太频繁了，请等待倒计时结束后再试'],
  ['发送失败', '获取太频繁了，请等待倒计时结束后再试'],
  ['手机号格式', '请输入正确的 11 位手机号'],
  ['手机号已被', '该手机号已被其他账号绑定'],
  ['邮箱已被', '该邮箱已被其他账号绑定'],
  ['邮箱格式', '请输入正确的邮箱地址'],
  ['账号或密码', '账号或密码不正确'],
  ['账号不存在', '账号不存在，请先注册'],
  ['用户不存在', '账号不存在，请先注册'],
  ['密码错误', '密码不正确'],
  ['不能与旧密码相同', '新密码不能与当前密码相同'],
  ['新旧密码', '新密码不能与当前密码相同'],
  ['旧密码', '当前密码不正确'],
  ['未登录', '登录已过期，请重新登录'],
  ['登录已过期', '登录已过期，请重新登录'],
  ['token无效', '登录已过期，请重新登录'],
  ['无效token', '登录已过期，请重新登录'],
  ['已存在', '账号已存在，请直接登录'],
  ['已注册', '账号已注册，请直接登录'],
]

export function friendlyMessage(message: string, fallback: string): string {
  const row = friendlyTexts.find(([pattern]) => message.includes(pattern))
  return row?.[1] ?? (message.trim() || fallback)
}
