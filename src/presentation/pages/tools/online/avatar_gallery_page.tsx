import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import ArrowBackRounded from '@mui/icons-material/ArrowBackRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useState } from 'react'
import { pictureKind } from '@/core/pictures/picture_kind'
import { type Avatar, type AvatarCategory, avatarAddress, avatarCategories, avatarsOf } from '@/data/remote/avatar_api'
import * as RemoteBytesClient from '@/platform/http/remote_bytes_client'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { usePageSignal } from '@/presentation/models/use_page_signal'
import { useResultFile } from '@/presentation/models/use_result_file'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { showPicture } from '@/presentation/widgets/dialogs/picture_dialog'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { AvatarGrid } from './avatar_grid'
import styles from './avatar_grid.module.css'

const pageSize = 30

export function AvatarGalleryPage({ tool }: ToolPageProps) {
  const [category, setCategory] = useState<AvatarCategory>()
  const categories = useOnlineAnswer({
    ask: async (signal) => ({ list: await avatarCategories(signal), source: undefined }),
    working: '正在加载头像分类',
    done: ({ list }) => `已加载 ${list.length} 个头像分类`,
    failed: '分类加载失败：',
  })
  const avatars = useOnlineAnswer({
    subject: category?.id ?? null,
    async ask(signal, shown: { list: readonly Avatar[]; next: number; source: undefined } | undefined) {
      const { list = [], next = 0 } = shown ?? {}
      const more = category ? await avatarsOf(category, next, signal) : []
      return { list: [...list, ...more], next: next + pageSize, source: undefined }
    },
    working: (shown) => (shown ? '正在加载更多头像' : `正在加载 ${category?.name}`),
    done: ({ list }) => `已显示 ${list.length} 个${category?.name}头像`,
    failed: '头像加载失败：',
  })
  const file = useResultFile(avatars)
  const pageSignal = usePageSignal()
  const navigator = useNavigator()

  const goBack = () => {
    setCategory(undefined)
    file.dismiss()
    categories.say('按分类浏览头像，可全屏预览与下载', 'plain')
  }

  const preview = async ({ id, picture }: Avatar) => {
    const address = avatarAddress(picture)
    if (!(await showPicture(navigator, { address, label: `头像 ${id}`, save: '下载头像' }))) return
    avatars.say('正在获取原头像', 'plain')
    try {
      const bytes = await RemoteBytesClient.get(address, { signal: pageSignal() })
      const { extension, mimeType } = pictureKind(bytes)
      await file.save(bytes, `avatar-${id}.${extension}`, mimeType, '头像已导出到')
    } catch (error) {
      avatars.fail(error, '头像导出失败：')
    }
  }

  const wait = <EmptyResult busy />
  if (!category) {
    const { busy, result, load } = categories
    return (
      <ToolPageChrome
        key="categories"
        tool={tool}
        task={categories}
        primaryLabel={busy ? '加载中' : '刷新分类'}
        primaryIcon={RefreshRounded}
        onPrimary={load}
      >
        {result ? (
          <AvatarGrid tiles={result.list.map(tileOf)} onTap={({ category }) => setCategory(category)} />
        ) : (
          busy && wait
        )}
      </ToolPageChrome>
    )
  }

  const { busy, result, load } = avatars
  return (
    // A frame of its own, so that the avatars are seen from the first one.
    <ToolPageChrome
      key={category.id}
      tool={tool}
      task={avatars}
      resultFile={file}
      primaryLabel={busy ? '加载中' : '加载更多'}
      primaryIcon={AddPhotoAlternateRounded}
      onPrimary={load}
      secondaryLabel="返回分类"
      onSecondary={goBack}
    >
      <div className={styles.heading}>
        <IconButton aria-label="返回分类" title="返回分类" onClick={goBack}>
          <ArrowBackRounded />
        </IconButton>
        <h2>{category.name}</h2>
        <p>
          每页 {pageSize} 个 · 点击头像全屏查看 · 画风：{category.author}
        </p>
      </div>
      {result ? <AvatarGrid tiles={result.list} onTap={preview} /> : busy && wait}
    </ToolPageChrome>
  )
}

function tileOf(category: AvatarCategory) {
  const { id, name, cover } = category
  return { id, name, picture: cover, category }
}
