import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { archiveSounds } from './sound_archive'

test('files of one name lie side by side in an archive', async () => {
  const sound = (name: string, content: string) => ({ name, bytes: new Blob([content]) })
  const archive = await archiveSounds([
    sound('会议.wav', '1'),
    sound('a.WAV', '2'),
    sound('a.wav', '3'),
    sound('a.wav', '4'),
  ])
  const entries = unzipSync(new Uint8Array(await archive.arrayBuffer()))
  const texts = Object.entries(entries).map(([name, bytes]) => [name, new TextDecoder().decode(bytes)])
  expect(texts).toEqual([
    ['会议.wav', '1'],
    ['a.WAV', '2'],
    ['a (2).wav', '3'],
    ['a (3).wav', '4'],
  ])
})
