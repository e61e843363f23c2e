import { BuilderElement, type IRunOptions, TextRun } from 'docx'
import type { Pinyin } from '../words'

/** A character with its pinyin, as Word's own 拼音指南 writes it: the library has none. Word counts in halves of a point. */
export function pinyinRun(style: IRunOptions, text: string, { text: above, size }: Pinyin): TextRun {
  const [own, low] = [Math.round(2 * size), Number(style.size)]
  const value = (name: string, val: string | number) =>
    new BuilderElement({ name, attributes: { val: { key: 'w:val', value: val } } })
  const ruby = new BuilderElement({
    name: 'w:ruby',
    children: [
      new BuilderElement({
        name: 'w:rubyPr',
        children: [
          value('w:rubyAlign', 'center'),
          value('w:hps', own),
          value('w:hpsRaise', low - 2),
          value('w:hpsBaseText', low),
          value('w:lid', 'zh-CN'),
        ],
      }),
      new BuilderElement({ name: 'w:rt', children: [new TextRun({ ...style, size: own, text: above })] }),
      new BuilderElement({ name: 'w:rubyBase', children: [new TextRun({ ...style, text })] }),
    ],
  })
  return new TextRun({ ...style, children: [ruby] })
}
