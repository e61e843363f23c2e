import { ServiceOrigins } from '@/core/env/build_settings'

/** What the user reads once a code is on its way. */
export function codeSent(): string {
  return ServiceOrigins.showsCodes ? '验证码在运行服务器的窗口里' : '验证码已发送'
}
