import { strToU8, zipSync } from 'fflate'
import { describe, expect, test } from 'vitest'
import { splitHarmonyMovingPhoto, unpackLivp } from './live_photo_packages'

const photo = Uint8Array.of(0xff, 0xd8, 1, 2, 0xff, 0xd9)
const video = strToU8('\0\0\0\x14ftypmp42more')

describe('livp', () => {
  test.each<[string, Record<string, Uint8Array>]>([
    ['in capitals', { 'LIVE.JPG': photo, 'Live.MOV': video }],
    [
      'with other files and folders',
      { 'note.txt': photo, 'folder/': new Uint8Array(), 'live.jpg': photo, 'live.mov': video },
    ],
  ])('%s', (_, files) => {
    expect(unpackLivp(zipSync(files))).toEqual({ photo, video })
  })

  test.each<[string, Uint8Array]>([
    ['实况包不是有效的 ZIP 文件', photo],
    ['实况包解压失败，请重新生成', strToU8('PK, but no archive')],
    ['实况包结构异常', zipSync({ 'a/live.jpg': photo, 'live.mov': video })],
    ['实况包里有重复的封面文件', zipSync({ 'live.jpg': photo, 'LIVE.jpg': photo })],
    ['实况包里没有封面图', zipSync({ 'live.mov': video })],
    ['实况包里没有动态视频', zipSync({ 'live.jpg': photo, 'live.mov': new Uint8Array() })],
    ['实况封面不是有效的 JPG', zipSync({ 'live.jpg': video, 'live.mov': video })],
  ])('%s', (sentence, bytes) => {
    expect(() => unpackLivp(bytes)).toThrow(sentence)
  })
})

describe('moving photo', () => {
  const moving = (marker: string, parts = [photo, video]) =>
    Uint8Array.from([...parts.flatMap((part) => [...part]), ...Array(40).fill(7), ...strToU8(marker.padEnd(20, '\0'))])
  const length = video.length + 20

  test.each([`LIVE_${length}`, `LIVE_${length}`.padStart(20, '\0')])('with the marker %j', (marker) => {
    expect(splitHarmonyMovingPhoto(moving(marker))).toEqual({ photo, video })
  })

  test.each<[string, Uint8Array]>([
    ['动态照片文件不完整', new Uint8Array(62)],
    ['动态照片缺少 LIVE 长度标记', new Uint8Array(63)],
    ['动态照片缺少 LIVE 长度标记', moving(`LIVE_${length}a`)],
    ['动态照片的长度标记无效', moving('LIVE_000')],
    ['动态照片的长度标记不正确', moving('LIVE_20')],
    ['动态照片的长度标记不正确', moving('LIVE_9999')],
    ['动态照片的封面不是有效的 JPG', moving(`LIVE_${length}`, [video, video])],
    ['动态照片里没有有效的 MP4 视频', moving(`LIVE_${photo.length + 20}`, [photo, photo])],
  ])('%s', (sentence, bytes) => {
    expect(() => splitHarmonyMovingPhoto(bytes)).toThrow(sentence)
  })
})
