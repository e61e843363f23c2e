import CallSplitRounded from '@mui/icons-material/CallSplitRounded'
import CompressRounded from '@mui/icons-material/CompressRounded'
import DescriptionRounded from '@mui/icons-material/DescriptionRounded'
import DrawRounded from '@mui/icons-material/DrawRounded'
import EditNoteRounded from '@mui/icons-material/EditNoteRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import LibraryAddRounded from '@mui/icons-material/LibraryAddRounded'
import LockRounded from '@mui/icons-material/LockRounded'
import MenuBookRounded from '@mui/icons-material/MenuBookRounded'
import PhotoLibraryRounded from '@mui/icons-material/PhotoLibraryRounded'
import PictureAsPdfRounded from '@mui/icons-material/PictureAsPdfRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import SlideshowRounded from '@mui/icons-material/SlideshowRounded'
import TextSnippetRounded from '@mui/icons-material/TextSnippetRounded'
import type { IconSource } from '@/presentation/widgets/basics/icon'

type Category = '格式转换' | '编辑处理' | '安全加密' | '压缩优化' | '水印签名' | '其他转PDF'

export interface DocumentEntry {
  readonly title: string
  readonly subtitle: string
  readonly category: Category
  readonly color: string
  readonly icon: IconSource
  /** The tool that does it, and whether that sends the files away; none has been made yet where it is missing. */
  readonly tool?: { readonly id: string; readonly online: boolean }
}

const here = (id: string) => ({ id, online: false })
const online = (id: string) => ({ id, online: true })

type Row = readonly [title: string, subtitle: string, Category, color: string, IconSource, tool?: DocumentEntry['tool']]

const rows: readonly Row[] = [
  ['Word 转 Markdown', '解析 DOCX 结构并转换', '格式转换', '#367BF5', TextSnippetRounded, here('word-to-markdown')],
  ['Markdown 转 Word', '生成可编辑 DOCX 文档', '格式转换', '#B45A3C', EditNoteRounded, here('markdown-to-document')],
  ['PDF 转 Word', '保留原文档排版', '格式转换', '#2B579A', DescriptionRounded, online('pdf-word')],
  ['PDF 转图片', '将每页转换为高清图片', '格式转换', '#27AE60', PhotoLibraryRounded],
  ['PDF 转 PPT', '转换为演示文稿', '格式转换', '#D04423', SlideshowRounded],
  ['图片转 PDF', '多图组合为 PDF', '其他转PDF', '#27AE60', ImageRounded, online('image-to-pdf')],
  ['Word 转 PDF', '文档转换为 PDF', '其他转PDF', '#E74C3C', PictureAsPdfRounded],
  ['PPT 转 PDF', '演示文稿转换为 PDF', '其他转PDF', '#D04423', PictureAsPdfRounded],
  ['网页转 PDF', '保存网页内容', '其他转PDF', '#3F51B5', PublicRounded],
  ['电子书转 PDF', 'EPUB / MOBI / AZW3', '其他转PDF', '#9C27B0', MenuBookRounded],
  ['合并 PDF', '多个 PDF 合并', '编辑处理', '#9B59B6', LibraryAddRounded, online('pdf-merge')],
  ['拆分 PDF', '按页拆分文档', '编辑处理', '#F39C12', CallSplitRounded, online('pdf-split')],
  ['PDF 压缩', '减小文档体积', '压缩优化', '#00BCD4', CompressRounded, online('pdf-compress')],
  ['PDF 加密', '设置打开密码', '安全加密', '#34495E', LockRounded, online('pdf-encrypt')],
  ['水印与签名', '添加/移除水印、签名', '水印签名', '#E67E22', DrawRounded, online('pdf-watermark')],
  ['PDF 签名', '四角文字签名与盖章', '水印签名', '#8E44AD', DrawRounded, online('pdf-signature')],
]

export const documentEntries: readonly DocumentEntry[] = rows.map(([title, subtitle, category, color, icon, tool]) => ({
  title,
  subtitle,
  category,
  color,
  icon,
  tool,
}))
