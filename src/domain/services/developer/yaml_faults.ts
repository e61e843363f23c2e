/** The reader's messages in the user's words. The first that fits counts. */
const sentences: readonly (readonly [said: RegExp, sentence: string])[] = [
  [/^Missing closing.*/, '引号没有闭合'],
  [/^Tabs.*/, '缩进不能用制表符，请改用空格'],
  [/^.*followed by map values/, '键后面缺少英文冒号和空格'],
  [/^Nested mappings.*/, '值里又出现了“键: 值”，请检查缩进，或给含冒号的文字加引号'],
  [/^.*on a single line/, '键应写在一行内，请检查缩进和冒号后的空格'],
  [/^.*same column/, '缩进与同级内容没有对齐'],
  [/^Unexpected block-seq-ind .*/, '列表项“-”应另起一行'],
  [/^.*end with a (.)/, '缺少“$1”，或括号里的内容缩进不够'],
  [/^Unexpected flow-.*"(.)"/, '多余的“$1”'],
  [/^Unexpected (?:,|empty item).*/, '多余的逗号'],
  [/^Unexpected .*scalar.*/, '这里多出了内容，请检查缩进、逗号和引号'],
  [/^Missing ,.*/, '缺少逗号'],
  [/^Plain value cannot.* (.)/, '以“$1”开头的文字要加引号'],
  [/^Invalid escape sequence (.*)/, '转义 $1 无效，双引号里的反斜杠要写成 \\\\'],
  [/^Comments must.*/, '注释的“#”前面缺少空格'],
  [/^Block scalar.*/, '多行文本的缩进不对'],
  [/^.*(?:call stack|recursion).*/, '嵌套层级过深'],
  [/.*/s, '这里不合 YAML 的写法，请检查缩进、引号和括号'],
]

export function yamlFault(said: string): string {
  const [pattern, sentence] = sentences.find(([pattern]) => pattern.test(said)) ?? ['', '']
  return said.replace(pattern, sentence)
}
