/** What people want to know of a photo, beside the names that cameras use for it. */
const names: Readonly<Record<string, string>> = {
  Width: '宽度',
  Height: '高度',
  Frames: '帧数',
  'Has EXIF': '含拍摄信息',
  Make: '品牌',
  Model: '机型',
  LensModel: '镜头',
  Orientation: '方向',
  Software: '软件',
  Artist: '作者',
  Copyright: '版权',
  ImageDescription: '说明',
  UserComment: '备注',
  DateTime: '修改时间',
  DateTimeOriginal: '拍摄时间',
  ExposureTime: '快门',
  FNumber: '光圈',
  ISOSpeedRatings: '感光度',
  FocalLength: '焦距',
  FocalLengthIn35mmFilm: '等效焦距',
  Flash: '闪光灯',
  GPSLatitude: '拍摄地纬度',
  GPSLongitude: '拍摄地经度',
  GPSAltitude: '拍摄地海拔',
}

export function exifLabel(name: string): string {
  const chinese = names[name]
  return chinese ? `${chinese} ${name}` : name
}
