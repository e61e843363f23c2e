import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'screen-record': () => import('./screen_record_page').then((m) => m.ScreenRecordPage),
  'video-aspect-ratio': () => import('./video_aspect_ratio_page').then((m) => m.VideoAspectRatioPage),
  'video-brightness': () => import('./video_brightness_page').then((m) => m.VideoBrightnessPage),
  'video-compress': () => import('./video_compress_page').then((m) => m.VideoCompressPage),
  'video-convert': () => import('./video_convert_page').then((m) => m.VideoConvertPage),
  'video-extract-audio': () => import('./video_extract_audio_page').then((m) => m.VideoExtractAudioPage),
  'video-info': () => import('./video_info_page').then((m) => m.VideoInfoPage),
  'video-merge': () => import('./video_merge_page').then((m) => m.VideoMergePage),
  'video-mute': () => import('./video_mute_page').then((m) => m.VideoMutePage),
  'video-resize': () => import('./video_resize_page').then((m) => m.VideoResizePage),
  'video-reverse': () => import('./video_reverse_page').then((m) => m.VideoReversePage),
  'video-rotate': () => import('./video_rotate_page').then((m) => m.VideoRotatePage),
  'video-screenshot': () => import('./video_screenshot_page').then((m) => m.VideoScreenshotPage),
  'video-speed': () => import('./video_speed_page').then((m) => m.VideoSpeedPage),
  'video-split': () => import('./video_split_page').then((m) => m.VideoSplitPage),
  'video-thumbnails': () => import('./video_thumbnails_page').then((m) => m.VideoThumbnailsPage),
  'video-to-gif': () => import('./video_to_gif_page').then((m) => m.VideoToGifPage),
  'video-trim': () => import('./video_trim_page').then((m) => m.VideoTrimPage),
  'video-volume': () => import('./video_volume_page').then((m) => m.VideoVolumePage),
  'video-workbench': () => import('./video_workbench_page').then((m) => m.VideoWorkbenchPage),
}
