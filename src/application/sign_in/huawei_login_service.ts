import { isPlainObject } from '@/core/plain_object'
import * as AuthApi from '@/data/remote/auth_api'
import { AuthApiException } from '@/data/remote/auth_api'
import type { AuthResult } from '@/domain/entities/auth_result'
import { hostChannel } from '@/platform/host/host_channel'
import { HostError } from '@/platform/host/host_error'

const host = hostChannel('tesselpack/huawei_login')

/** Whether the account service offers it. */
export async function isAvailable(): Promise<boolean> {
  const reply = await AuthApi.readReply('/huawei/capabilities').catch(() => undefined)
  return isPlainObject(reply) && isPlainObject(reply.data) && reply.data.harmony_app === true
}

export async function login(): Promise<AuthResult> {
  const refusal = '登录会话创建失败，请重试'
  const { login_session, nonce } = await AuthApi.post('/huawei/begin_app', {}, refusal)
  if (!login_session || !nonce) throw new AuthApiException(refusal)

  const identityToken = await requestNativeIdToken(String(nonce))
  const phoneCode = await requestQuickLoginCode().catch((error) => {
    // Without the code the account just isn't tied to the phone number.
    if (!(error instanceof AuthApiException)) throw error
  })
  const body = {
    login_session,
    identity_token: identityToken,
    ...(phoneCode && { phone_code: phoneCode }),
    channels: ['app', 'harmony', 'huawei'],
  }
  return AuthApi.authenticate('/huawei/app_login', body, '华为登录失败，请重试')
}

function requestNativeIdToken(nonce: string): Promise<string> {
  return ask(host.invoke('requestIdToken', { nonce }), '华为授权没有返回有效凭证', '华为帐号授权失败')
}

function requestQuickLoginCode(): Promise<string> {
  return ask(host.invoke('requestQuickLoginCode'), '华为一键登录没有返回有效凭证', '华为一键登录失败')
}

async function ask(answer: Promise<string>, emptyText: string, failureText: string): Promise<string> {
  const text = await answer.catch((error) => {
    if (error instanceof HostError) throw new AuthApiException(error.message || failureText)
    throw error
  })
  if (!text) throw new AuthApiException(emptyText)
  return text
}
