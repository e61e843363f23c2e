import { objectIn, readReply, textIn } from '@/core/reply'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

export interface AvatarCategory {
  readonly id: string
  readonly name: string
  readonly cover: string
  /** Who drew it, and what one may do with it. */
  readonly author: string
}

export interface Avatar {
  readonly id: string
  readonly picture: string
}

export async function avatarCategories(signal: AbortSignal): Promise<AvatarCategory[]> {
  const list = await listAt(gatewayAddress('vantor/avatar-categories'), 'category', '头像分类响应格式异常', signal)
  return list
    .map((text) => ({ id: text('_id'), name: text('name'), cover: text('img'), author: text('author') }))
    .filter(({ id, cover }) => id && cover)
}

/** One page of a category, after as many as `skip` says. */
export async function avatarsOf(category: AvatarCategory, skip: number, signal: AbortSignal): Promise<Avatar[]> {
  const address = gatewayAddress('vantor/avatars', { cid: category.id, skip: String(skip) })
  const list = await listAt(address, 'avatar', '头像列表响应格式异常', signal)
  return list.map((text) => ({ id: text('id'), picture: text('thumb') })).filter(({ picture }) => picture)
}

/** Where a cover or an avatar is loaded from. */
export function avatarAddress(picture: string): string {
  return gatewayAddress('vantor/avatar-image', { url: picture })
}

/** An entry of a list, by the names of its members. */
type TextOf = (member: string) => string

async function listAt(address: string, member: string, fault: string, signal: AbortSignal): Promise<TextOf[]> {
  const reply = readReply(await RemoteTextClient.get(address, { signal }), fault)
  const list = objectIn(reply, 'res').get(member)
  if (!Array.isArray(list)) throw new Error(fault)
  return list.flatMap((item) => (item instanceof Map ? (name: string) => textIn(item, name) ?? '' : []))
}
