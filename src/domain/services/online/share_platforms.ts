import { toUrl } from '@/core/uri'
import { linkIn } from './parsed_media'

export interface SharePlatform {
  readonly name: string
  readonly domains: readonly string[]
  /** How its share links look. */
  readonly example: string
}

export const sharePlatforms: readonly [SharePlatform, ...SharePlatform[]] = [
  { name: '抖音', domains: ['douyin.com', 'iesdouyin.com'], example: 'https://v.douyin.com/xxx/' },
  { name: '快手', domains: ['kuaishou.com', 'kuaishouapp.com'], example: 'https://v.kuaishou.com/xxx' },
  {
    name: '小红书',
    domains: ['xiaohongshu.com', 'xhslink.com'],
    example: 'https://www.xiaohongshu.com/explore/xxx',
  },
  { name: '西瓜视频', domains: ['ixigua.com'], example: 'https://www.ixigua.com/xxx' },
  { name: '今日头条', domains: ['toutiao.com'], example: 'https://www.toutiao.com/video/xxx/' },
  { name: '哔哩哔哩', domains: ['bilibili.com', 'b23.tv'], example: 'https://b23.tv/xxx' },
]

/** Whose link stands first in a text. */
export function platformOf(text: string): SharePlatform | undefined {
  const host = toUrl(linkIn(text) ?? '')?.hostname
  return sharePlatforms.find(({ domains }) => domains.some((domain) => host === domain || host?.endsWith(`.${domain}`)))
}
