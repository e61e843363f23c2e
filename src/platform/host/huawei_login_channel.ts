import { HostError } from './host_error'

/** Browsers don't reach the phone's Huawei account. */
export function requestIdToken(_: { nonce: string }): string {
  throw unavailable()
}

export function requestQuickLoginCode(): string {
  throw unavailable()
}

function unavailable(): HostError {
  return new HostError('unavailable', '浏览器不支持华为帐号登录，请用手机号或账号密码登录')
}
