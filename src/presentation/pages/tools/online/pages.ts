import type { ToolPages } from '@/presentation/routing/tool_pages'

const linkParser = () => import('./vantor_parser_page').then((m) => m.VantorParserPage)
const framedTools = () => import('./external_source_page').then((m) => m.ExternalSourcePage)

export const pages: ToolPages = {
  'avatar-gallery': () => import('./avatar_gallery_page').then((m) => m.AvatarGalleryPage),
  'buyer-show': () => import('./buyer_show_page').then((m) => m.BuyerShowPage),
  'colorful-avatar': framedTools,
  'emoji-sticker-maker': framedTools,
  'emoji-template': framedTools,
  'image-to-link': () => import('./image_to_link_page').then((m) => m.ImageToLinkPage),
  'lanzou-link-parser': () => import('./lanzou_parser_page').then((m) => m.LanzouParserPage),
  'live-avatar': framedTools,
  'live-photo-parser': linkParser,
  'love-talk': () => import('./love_talk_page').then((m) => m.LoveTalkPage),
  'peace-face-codes': () => import('./peace_face_page').then((m) => m.PeaceFacePage),
  'ppt-generator': () => import('./ppt_generator_page').then((m) => m.PptGeneratorPage),
  'quillo-song': () => import('./quillo_song_page').then((m) => m.QuilloSongPage),
  'random-flowers': () => import('./random_flowers_page').then((m) => m.RandomFlowersPage),
  'random-sassy-voice': () => import('./random_voice_page').then((m) => m.RandomVoicePage),
  'random-song': () => import('./random_song_page').then((m) => m.RandomSongPage),
  'shadiao-news': () => import('./shadiao_news_page').then((m) => m.ShadiaoNewsPage),
  'short-video-parser': linkParser,
  'short-video-watermark-remover': () => import('./short_video_watermark_page').then((m) => m.ShortVideoWatermarkPage),
}
