/** What the app tells its users, the newest first. */
export const announcements = [
  {
    id: 'sync-2026-12',
    kind: 'notice',
    title: '登录一次，收藏跟着你走',
    content: '登录后可自动同步收藏、最近使用、评分和外观设置，换一台设备也一样。',
  },
  {
    id: 'local-2026-12',
    kind: 'notice',
    title: '你的内容留在自己的设备上',
    content: '文字、图片、音视频等工具直接在浏览器里处理，不会上传。只有联网工具会把你查询的内容发给对应的网站。',
  },
]

/** A line of `content` that begins with "- " is one item of the update log. */
export const releaseNotes = [
  {
    version: '1.1.6',
    published_at: '2026-12-30',
    summary: '打开浏览器就能用',
    content: [
      '- 打开浏览器就能用，不必安装',
      '- 文字、图片、音视频等工具在自己的设备上处理',
      '- 登录后，收藏、最近使用、评分和外观设置在多台设备间同步',
      '- 在反馈中心提交工单，随时查看和补充',
    ].join('\n'),
  },
]
