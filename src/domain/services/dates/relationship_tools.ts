import { FormatError } from '@/core/errors'
import { kinshipTitles } from './kinship_titles'

/** How one person is related to the one before: the word for it, and its code in the dictionary. */
export const relations = {
  father: ['父亲', 'f'],
  mother: ['母亲', 'm'],
  olderBrother: ['哥哥', 'ob'],
  youngerBrother: ['弟弟', 'yb'],
  olderSister: ['姐姐', 'os'],
  youngerSister: ['妹妹', 'ys'],
  son: ['儿子', 's'],
  daughter: ['女儿', 'd'],
  husband: ['丈夫', 'h'],
  wife: ['妻子', 'w'],
} as const

export type KinRelation = keyof typeof relations

export interface RelationshipResult {
  readonly chainText: string
  readonly title: string
  /** Whether the dictionary has the chain. */
  readonly found: boolean
}

const titleOf = new Map(
  Object.entries(kinshipTitles).flatMap(([title, chains]) => chains.split(' ').map((chain) => [chain, title] as const)),
)

export function resolve(chain: readonly KinRelation[]): RelationshipResult {
  if (chain.length === 0) throw new FormatError('请至少选择一层亲属关系')
  const codes = chain.map((relation) => relations[relation][1])
  const title = titleOf.get(codes.join(',')) ?? spouseTitle(codes)
  return {
    chainText: ['我', ...chain.map((relation) => relations[relation][0])].join(' → '),
    title: title ?? '暂未收录此关系链的常用称谓',
    found: title !== undefined,
  }
}

/** Relatives of husband or wife that have no title of their own are called as he or she calls them. */
function spouseTitle([spouse, ...codes]: readonly string[]): string | undefined {
  const title = /^[hw]/.test(codes[0] ?? '') ? undefined : titleOf.get(codes.join(','))
  if (!title || !spouse || !/[hw]/.test(spouse)) return undefined
  return `${title}（随${spouse === 'h' ? '丈夫' : '妻子'}称呼）`
}

export function copyText({ chainText, title }: RelationshipResult): string {
  return `${chainText}：${title}`
}

const unclear = '需结合双方性别与长幼关系判断'

const reverseTitles: readonly (readonly [title: RegExp, ofMan: string, ofWoman: string])[] = [
  [/（随/, unclear, unclear],
  [/爸爸|妈妈|父亲|母亲/, '儿子', '女儿'],
  [/^(爷爷|奶奶)/, '孙子', '孙女'],
  [/^(外公|外婆)/, '外孙', '外孙女'],
  [/公公|婆婆/, '儿媳', '儿媳'],
  [/岳父|岳母/, '女婿', '女婿'],
  [/^丈夫$/, '妻子', '妻子'],
  [/^妻子$/, '丈夫', '丈夫'],
  [/^(伯父|伯母|叔叔|婶婶|姑妈|姑父)/, '侄子', '侄女'],
  [/^(舅舅|舅妈|姨妈|姨父)/, '外甥', '外甥女'],
  [/哥哥|姐姐/, '弟弟', '妹妹'],
  [/弟弟|妹妹/, '哥哥', '姐姐'],
  [/儿子|女儿/, '父亲', '母亲'],
  [/^(孙子|孙女)$/, '爷爷', '奶奶'],
  [/^(外孙|外孙女)$/, '外公', '外婆'],
  [/^儿媳$/, '公公', '婆婆'],
  [/^女婿$/, '岳父', '岳母'],
]

/** What the relative of this title calls the user. */
export function reverseTitleFor(title: string, isMale: boolean): string {
  const [, ofMan, ofWoman] = reverseTitles.find(([pattern]) => pattern.test(title)) ?? []
  return (isMale ? ofMan : ofWoman) ?? unclear
}
