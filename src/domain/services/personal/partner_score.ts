export interface Trait {
  readonly label: string
  readonly points: number
}

const table: readonly (readonly [label: string, points: number])[] = [
  ['非主流夸张打扮', -400],
  ['会跳舞', 80],
  ['会唱歌', 80],
  ['会游泳', 60],
  ['会打麻将', 30],
  ['会喝酒', 40],
  ['学习或工作能力强', 150],
  ['尊敬长辈', 150],
  ['爱干净、卫生习惯好', 200],
  ['忠诚，给足安全感', 300],
  ['不慕虚荣，困难时不离不弃', 400],
  ['嗜酒', -200],
  ['抽烟', -300],
  ['爱说粗口', -200],
  ['三观正、有原则', 200],
  ['兴趣爱好相同', 250],
  ['喜欢宠物', 60],
  ['喜欢自然和户外', 60],
  ['会做饭', 200],
  ['勤俭持家、会理财', 200],
  ['温柔体贴', 200],
  ['不八卦、性格开朗', 200],
  ['脾气好、懂沟通', 200],
  ['懂浪漫，偶尔制造惊喜', 200],
  ['理解你忙，不黏人', 150],
  ['不拜金，支持你的梦想', 200],
  ['会主动道歉', 100],
  ['尊重彼此独立空间', 100],
  ['衣着干净得体', 120],
  ['会哄人、懂得关心', 200],
  ['乐观上进，有正当职业', 250],
  ['愿意一起成长', 200],
]
export const traits: readonly Trait[] = table.map(([label, points]) => ({ label, points }))

export interface Verdict {
  /** From this score on. */
  readonly from: number
  readonly stars: number
  readonly comment: string
  readonly color: string
}

const lowest: Verdict = {
  from: Number.NEGATIVE_INFINITY,
  stars: 1.5,
  comment: '一星女友，需要更多沟通',
  color: '#e05252',
}

const verdicts: readonly Verdict[] = [
  { from: 3200, stars: 5, comment: '极品女友，值得珍惜', color: '#e91e63' },
  { from: 2800, stars: 4.5, comment: '五星女友，好好对她', color: '#7b4dbb' },
  { from: 2400, stars: 4, comment: '四星女友，十分优秀', color: '#7b4dbb' },
  { from: 2000, stars: 3.5, comment: '三星女友，潜力不错', color: '#e48a21' },
  { from: 1500, stars: 3, comment: '二星女友，互相成长', color: '#e48a21' },
  { ...lowest, from: 1000, stars: 2.5 },
  { ...lowest, from: 600, stars: 2 },
]

export function verdictOn(score: number): Verdict {
  return verdicts.find(({ from }) => score >= from) ?? lowest
}

export function scoreOf(chosen: readonly Trait[]): number {
  return chosen.reduce((sum, { points }) => sum + points, 0)
}
