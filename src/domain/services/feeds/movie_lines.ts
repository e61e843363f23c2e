import type { JsonObject, JsonValue } from '@/core/json'
import { plainText } from '@/core/json'
import { listIn, memberOf, objectIn, readAcceptedReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

export interface MovieLineResult {
  readonly title: string
  readonly area: string
  readonly tags: string
  readonly directors: string
  readonly actors: string
  /** The poster's address, or nothing. */
  readonly image: string
  readonly zhLines: readonly string[]
  readonly enLines: readonly string[]
}

export function movieLinesText({ title, area, zhLines, enLines }: MovieLineResult): string {
  return [title, ...(area ? [area] : []), ...zhLines, ...enLines].join('\n')
}

/** Two services know lines of films, each in a shape of its own. `posters` is where the second one keeps its pictures. */
export function parseMovieLines(reply: string, posters: string): readonly MovieLineResult[] {
  const object = readAcceptedReply(reply)
  if (Array.isArray(object.get('items')))
    return listIn(object, 'items').map((item) => nestedMovie(memberOf(item), posters))
  const data = object.get('data')
  const list = data instanceof Map ? listIn(data, data.get('list') == null ? 'data' : 'list') : data
  // Where nothing was found, some services send an empty text.
  return Array.isArray(list) ? list.map((movie) => flatMovie(memberOf(movie))) : []
}

const about = ['area', 'tags', 'directors', 'actors'] as const

function flatMovie(movie: JsonObject): MovieLineResult {
  const first = (...keys: string[]) => keys.map((key) => movie.get(key)).find((value) => value != null)
  const text = (value: JsonValue | undefined) => (value == null ? undefined : plainText(value))
  const [area, tags, directors, actors] = about.map((key) => textIn(movie, key) ?? '') as [
    string,
    string,
    string,
    string,
  ]
  return {
    title: text(first('movie', 'title', 'name')) ?? '未知影片',
    area,
    tags,
    directors,
    actors,
    image: text(first('local_img', 'image')) ?? '',
    zhLines: linesOf(movie.get('all_zh_word') ?? first('zh_word', 'cn', 'chinese', 'content', 'line')),
    enLines: linesOf(movie.get('all_en_word') ?? first('en_word', 'en', 'english')),
  }
}

function nestedMovie(item: JsonObject, posters: string): MovieLineResult {
  const movie = objectIn(item, 'subTableItem')
  const words = objectIn(objectIn(item, 'sentence'), 'json_sub_item')
  const joined = (key: string) => {
    const value = movie.get(key)
    return Array.isArray(value) ? value.map(plainText).join(' ') : ''
  }
  const picture = textIn(movie, 'local_img')
  return {
    title: textIn(movie, 'title') ?? '未知影片',
    area: joined('areas'),
    tags: joined('tags'),
    directors: joined('directors'),
    actors: joined('actors'),
    image: picture && posters ? `${posters}/img/douban_pic/${picture}.jpg` : '',
    zhLines: linesOf(words.get('zh')),
    enLines: linesOf(words.get('en')),
  }
}

/** A list of lines, or a single one. */
function linesOf(value: JsonValue | undefined): readonly string[] {
  const lines = Array.isArray(value) ? value : value == null ? [] : [value]
  return lines.map((line) => trim(plainText(line))).filter(Boolean)
}
