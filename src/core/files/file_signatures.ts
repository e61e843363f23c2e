// biome-ignore-all lint/suspicious/noControlCharactersInRegex: the bytes of files are what is looked for

/** What a file is: its extension, its MIME type and its name in Chinese. */
export type Kind = readonly [extension: string, mime: string, description: string]

const officeXml = 'application/vnd.openxmlformats-officedocument'
const openDocument = 'application/vnd.oasis.opendocument'

/** By the first bytes, each one a character. The first that fits counts; a word that a text may begin with isn't enough. */
export const signatures: readonly (readonly [start: RegExp, ...Kind])[] = [
  [/^\x89PNG/, 'png', 'image/png', 'PNG 图片'],
  [/^\xff\xd8\xff/, 'jpg', 'image/jpeg', 'JPEG 图片'],
  [/^GIF8[79]a/, 'gif', 'image/gif', 'GIF 图片'],
  [/^RIFF.{4}WEBP/s, 'webp', 'image/webp', 'WebP 图片'],
  [/^.{4}ftyp(?:avi[fs]|mi[fa][1f].{0,32}avif)/s, 'avif', 'image/avif', 'AVIF 图片'],
  [/^.{4}ftyp(?:he[iv][cxms]|mif1|msf1)/s, 'heic', 'image/heic', 'HEIC 照片'],
  [/^.{4}ftypcrx /s, 'cr3', 'image/x-canon-cr3', 'CR3 相机原片'],
  [/^BM.{4}\0{4}/s, 'bmp', 'image/bmp', 'BMP 图片'],
  [/^\0\0\x01\0[^\0]\0/, 'ico', 'image/vnd.microsoft.icon', 'ICO 图标'],
  [/^(?:II\*\0|MM\0\*)/, 'tiff', 'image/tiff', 'TIFF 图片或相机原片'],
  [/^8BPS\0/, 'psd', 'image/vnd.adobe.photoshop', 'PSD 分层图片'],
  [/^(?:\xff\x0a|\0\0\0\x0cJXL )/, 'jxl', 'image/jxl', 'JPEG XL 图片'],
  [/^\0\0\0\x0cjP {2}/, 'jp2', 'image/jp2', 'JPEG 2000 图片'],

  [/^.{4}ftypM4[AB] /s, 'm4a', 'audio/mp4', 'M4A 音频'],
  [/^.{4}ftyp3g/s, '3gp', 'video/3gpp', '3GP 手机视频'],
  [/^.{4}(?:ftypqt {2}|moov|mdat|wide|pnot)/s, 'mov', 'video/quicktime', 'MOV 视频'],
  [/^.{4}ftyp/s, 'mp4', 'video/mp4', 'MP4 视频'],
  [/^RIFF.{4}AVI /s, 'avi', 'video/x-msvideo', 'AVI 视频'],
  [/^\x1aE\xdf\xa3.{0,60}webm/s, 'webm', 'video/webm', 'WebM 视频'],
  [/^\x1aE\xdf\xa3/, 'mkv', 'video/matroska', 'MKV 视频'],
  [/^FLV\x01/, 'flv', 'video/x-flv', 'FLV 视频'],
  [/^0&\xb2u\x8ef\xcf\x11/, 'wmv', 'video/x-ms-wmv', 'WMV 视频或 WMA 音频'],
  [/^\0\0\x01[\xba\xb3]/, 'mpg', 'video/mpeg', 'MPEG 视频'],
  [/^G.{187}G.{187}G/s, 'ts', 'video/mp2t', 'TS 视频'],
  [/^\.RMF\0/, 'rmvb', 'application/vnd.rn-realmedia-vbr', 'RMVB 视频'],

  [/^ID3[\x02-\x04]/, 'mp3', 'audio/mpeg', 'MP3 音频'],
  [/^\xff[\xe2\xe3\xf2\xf3\xfa\xfb]/, 'mp3', 'audio/mpeg', 'MP3 音频'],
  [/^\xff[\xf0\xf1\xf8\xf9]/, 'aac', 'audio/aac', 'AAC 音频'],
  [/^RIFF.{4}WAVE/s, 'wav', 'audio/wav', 'WAV 音频'],
  [/^fLaC\0/, 'flac', 'audio/flac', 'FLAC 无损音频'],
  [/^OggS\0.{20,40}OpusHead/s, 'opus', 'audio/ogg', 'Opus 音频'],
  [/^OggS\0/, 'ogg', 'audio/ogg', 'OGG 音频'],
  [/^#!AMR/, 'amr', 'audio/amr', 'AMR 录音'],
  [/^\x02?#!SILK/, 'silk', 'audio/silk', 'SILK 语音（聊天软件的语音消息）'],
  [/^MThd\0/, 'mid', 'audio/midi', 'MIDI 乐曲'],
  [/^FORM.{4}AIF[FC]/s, 'aiff', 'audio/aiff', 'AIFF 音频'],
  [/^MAC .{2}\0\0/s, 'ape', 'audio/x-ape', 'APE 无损音频'],

  [/^%PDF/, 'pdf', 'application/pdf', 'PDF 文档'],
  [/^\{\\rtf/, 'rtf', 'application/rtf', 'RTF 文档'],
  [/^%!PS/, 'ps', 'application/postscript', 'PostScript 文档'],
  [/^AT&TFORM/, 'djvu', 'image/vnd.djvu', 'DjVu 文档'],
  [/^.{60}BOOKMOBI/s, 'mobi', 'application/x-mobipocket-ebook', 'MOBI 电子书'],
  [/^ITSF\x03/, 'chm', 'application/vnd.ms-htmlhelp', 'CHM 帮助文档'],
  [/^AC10\d\d\0/, 'dwg', 'image/vnd.dwg', 'DWG 工程图'],

  [/^7z\xbc\xaf/, '7z', 'application/x-7z-compressed', '7Z 压缩文件'],
  [/^Rar!\x1a\x07/, 'rar', 'application/vnd.rar', 'RAR 压缩文件'],
  [/^\x1f\x8b/, 'gz', 'application/gzip', 'GZip 压缩文件'],
  [/^BZh\d1AY&SY/, 'bz2', 'application/x-bzip2', 'BZip2 压缩文件'],
  [/^\xfd7zXZ\0/, 'xz', 'application/x-xz', 'XZ 压缩文件'],
  [/^\(\xb5\/\xfd/, 'zst', 'application/zstd', 'Zstandard 压缩文件'],
  [/^.{257}ustar/s, 'tar', 'application/x-tar', 'TAR 归档'],
  [/^.{32769}CD001/s, 'iso', 'application/x-iso9660-image', 'ISO 光盘镜像'],
  [/^MSCF\0/, 'cab', 'application/vnd.ms-cab-compressed', 'CAB 压缩文件'],
  [/^!<arch>\ndebian/, 'deb', 'application/vnd.debian.binary-package', 'DEB 安装包'],

  [/^MZ.{0,64}\0/s, 'exe', 'application/vnd.microsoft.portable-executable', 'Windows 程序'],
  [/^\x7fELF/, 'elf', 'application/x-elf', 'Linux 或 Android 程序'],
  [/^\0asm/, 'wasm', 'application/wasm', 'WebAssembly 程序'],
  [/^SQLite format 3\0/, 'sqlite', 'application/vnd.sqlite3', 'SQLite 数据库'],
  [/^wOF2/, 'woff2', 'font/woff2', 'WOFF2 字体'],
  [/^wOFF/, 'woff', 'font/woff', 'WOFF 字体'],
  [/^OTTO\0/, 'otf', 'font/otf', 'OTF 字体'],
  [/^ttcf\0/, 'ttc', 'font/collection', 'TTC 字体集'],
  [/^(?:\0\x01\0\0\0[\x04-\x40]|true\0)/, 'ttf', 'font/ttf', 'TTF 字体'],
  [/^d\d+:(?:announce|created|info)/, 'torrent', 'application/x-bittorrent', 'BT 种子'],
]

/** Archives by what is in them; without any of it they are just archives. */
export const archives: readonly (readonly [entry: RegExp, ...Kind])[] = [
  [/^word\/document/, 'docx', `${officeXml}.wordprocessingml.document`, 'Word 文档'],
  [/^xl\/vbaProject/, 'xlsm', 'application/vnd.ms-excel.sheet.macroEnabled.12', '带宏的 Excel 表格'],
  [/^xl\/workbook/, 'xlsx', `${officeXml}.spreadsheetml.sheet`, 'Excel 表格'],
  [/^ppt\/presentation/, 'pptx', `${officeXml}.presentationml.presentation`, 'PowerPoint 演示文稿'],
  [/^OFD\.xml/, 'ofd', 'application/ofd', 'OFD 版式文档（电子发票常用）'],
  [/^META-INF\/container\.xml/, 'epub', 'application/epub+zip', 'EPUB 电子书'],
  [/^AndroidManifest\.xml/, 'apk', 'application/vnd.android.package-archive', 'Android 安装包'],
  [/^Payload\/[^/]+\.app\//, 'ipa', 'application/x-ios-app', 'iPhone 安装包'],
  [/^META-INF\/MANIFEST\.MF/, 'jar', 'application/java-archive', 'Java 程序包'],
]

/** Archives that name their kind in their first entry. */
export const namedArchives: readonly Kind[] = [
  ['odt', `${openDocument}.text`, 'OpenDocument 文档'],
  ['ods', `${openDocument}.spreadsheet`, 'OpenDocument 表格'],
  ['odp', `${openDocument}.presentation`, 'OpenDocument 演示文稿'],
]

/** Office files from before 2007, by the names of their streams. */
export const olderOffice: readonly (readonly [stream: string, ...Kind])[] = [
  ['WordDocument', 'doc', 'application/msword', 'Word 97-2003 文档'],
  ['Workbook', 'xls', 'application/vnd.ms-excel', 'Excel 97-2003 表格'],
  ['Book', 'xls', 'application/vnd.ms-excel', 'Excel 5.0 表格'],
  ['PowerPoint Document', 'ppt', 'application/vnd.ms-powerpoint', 'PowerPoint 97-2003 演示文稿'],
  [
    'EncryptedPackage',
    'xlsx',
    'application/x-ole-storage',
    '有密码保护的 Office 文档，可能是 Excel、Word 或 PowerPoint',
  ],
]

/** Texts by how they begin. */
export const textStarts: readonly (readonly [start: RegExp, ...Kind])[] = [
  [/^(?:<\?xml[^>]*>\s*)?(?:<!--.*?-->\s*|<!DOCTYPE svg[^>]*>\s*)*<svg[\s>]/is, 'svg', 'image/svg+xml', 'SVG 图片'],
  [/^(?:<!--.*?-->\s*)*<(?:!DOCTYPE html|html)[\s>]/is, 'html', 'text/html', 'HTML 网页'],
  [/^<\?xml\s/, 'xml', 'application/xml', 'XML 数据'],
  [/^BEGIN:VCARD/, 'vcf', 'text/vcard', '通讯录名片'],
  [/^BEGIN:VCALENDAR/, 'ics', 'text/calendar', '日历'],
]
