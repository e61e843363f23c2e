/**
 * The tools that the home page recommends, with their descriptions: it is drawn before the others are here. The first
 * five are in the carousel, the others stand in for rankings that can't be loaded.
 */
export const recommendedTools: Readonly<Record<string, string>> = {
  'video-extract-audio': '取出视频里的声音，保存为 WAV',
  'image-compress': '保持清晰，快速减小图片体积',
  'qr-generator-center': '普通与高级二维码生成模式',
  'drawing-board': '用手指随手涂画，保存为图片',
  'image-eraser': '涂抹水印或杂物，由在线服务补好画面',
  'image-watermark': '在图片上铺满文字水印',
  'image-merge': '把多张图片横向或纵向拼成一张',
  'video-compress': '减小视频体积，方便发送和保存',
  'video-to-gif': '把视频片段变成 GIF 动图',
  'movie-line-search': '输入一句台词，找出它来自哪部电影',
  'oil-price': '查看各省今天的汽油和柴油价格',
  'avatar-gallery': '按来源分类浏览热门头像，支持分页、全屏预览和原图下载',
  'emoji-sticker-maker': '拼出自己的 Emoji 表情',
}
