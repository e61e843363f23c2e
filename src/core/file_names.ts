import { encodeUtf8 } from './bytes'
import { wholeCharacter } from './text'

/** A file's name without folders and extension: "clips\a.final.mp4" gives "a.final", ".hidden" stays whole. */
export function baseName(path: string): string {
  const name = path.slice(Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\')) + 1)
  return name.lastIndexOf('.') > 0 ? name.slice(0, name.lastIndexOf('.')) : name
}

/** File systems take 255 bytes; browsers add some of their own while they save. */
const mostBytes = 240

/** What is made of a file bears its name: "会议.wav" gives "会议-压缩.mp3". Only a very long one is cut. */
export function nameFor(original: string, done: string, extension: string): string {
  const ending = `-${done}.${extension}`
  const byteLength = (text: string) => encodeUtf8(text).length
  let room = mostBytes - byteLength(ending)
  const kept = (baseName(original).match(wholeCharacter) ?? []).filter((character) => {
    room -= byteLength(character)
    return room >= 0
  })
  return kept.join('') + ending
}
