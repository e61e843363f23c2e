/*
 * Runs the codec tools in the page, forwards and backwards, and checks what happens to old texts,
 * results and notices when a direction changes or an input is refused. The expected values are
 * fixed strings rather than the output of the code under test, so an error made alike in both
 * directions would still show.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { renderTool } from '@/presentation/testing/render_tool'

// Each row gives a text, its encoded form and the labels needed to go both ways. In the first, the
// space becomes %20, the slash %2F and 中 its three UTF-8 bytes, since keeping the URL structure is
// off at the start. In the third, 'Hi' is the bytes 0x48 and 0x69.
test.each([
  {
    id: 'url-codec',
    text: 'a b/中',
    encode: '开始编码',
    encoded: 'a%20b%2F%E4%B8%AD',
    turn: '解码',
    decode: '开始解码',
  },
  {
    id: 'unicode-converter',
    text: '你A',
    encode: '转为 Unicode',
    encoded: '\\u4f60\\u0041',
    turn: '转义 → 文字',
    decode: '还原文字',
  },
  {
    id: 'binary-converter',
    text: 'Hi',
    encode: '转换为二进制',
    encoded: '01001000 01101001',
    turn: '二进制 → 文本',
    decode: '还原为文本',
  },
  {
    id: 'telegraph-translator',
    text: '中国',
    encode: '转换为电报码',
    encoded: '0022 0948',
    turn: '电报码转中文',
    decode: '还原中文',
  },
])('$id works in both directions', async ({ id, text, encode, encoded, turn, decode }) => {
  const screen = await renderTool(id)
  const field = screen.getByRole('textbox').first()
  const result = screen.getByRole('status').last()
  await field.fill(text)
  await screen.getByRole('button', { name: encode }).click()
  await expect.element(result).toHaveTextContent(encoded)
  await screen.getByText(turn, { exact: true }).click()
  // The old result has to be gone before decoding, or the last check might be met by something
  // left over.
  await expect.element(result).not.toHaveTextContent(encoded)
  // Filled again in full, because a change of direction may put another text into the field, as
  // the telegraph tool does.
  await field.fill(encoded)
  await screen.getByRole('button', { name: decode }).click()
  await expect.element(result).toHaveTextContent(text)
})

test('a refused text takes the last result of a codec away', async () => {
  const screen = await renderTool('base64-codec')
  const result = screen.getByRole('status').last()
  await screen.getByLabelText('输入文本').fill('你好')
  // The counter shows characters, 2, not the 6 UTF-8 bytes that become the eight Base64 characters
  // below.
  await expect.element(screen.getByText('2 字符')).toBeVisible()
  await screen.getByRole('button', { name: '编码为 Base64' }).click()
  await expect.element(result).toHaveTextContent('5L2g5aW9')
  // The swap moves the Base64 into the text field and turns the mode, so the next button is
  // already the decoding one.
  await screen.getByRole('button', { name: '交换' }).click()
  await screen.getByRole('button', { name: '解码为文本' }).click()
  await expect.element(result).toHaveTextContent('你好')
  await screen.getByLabelText('输入文本').fill('中')
  await screen.getByRole('button', { name: '解码为文本' }).click()
  await expect.element(screen.getByText('请输入有效的 Base64 文本')).toBeVisible()
  // A refusal must not leave 你好 standing as if it were the answer to 中.
  await expect.element(result).not.toHaveTextContent('你好')
})

test('two bases change places, with the result as the next number', async () => {
  const screen = await renderTool('radix-converter')
  const result = screen.getByRole('status').last()
  await screen.getByLabelText('十进制数值').fill('255')
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(result).toHaveTextContent('FF')
  await screen.getByRole('button', { name: '交换进制' }).click()
  // Both moves at once: the label shows that the source is now base 16, and the field holds the
  // former result.
  await expect.element(screen.getByLabelText('十六进制数值')).toHaveTextContent('FF')
  // The target is now base 10, where the switch for capital letters doesn't apply.
  await expect.element(screen.getByLabelText('十六进制使用大写字母')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(result).toHaveTextContent('255')
})

test('a number of another base is refused in its words', async () => {
  const screen = await renderTool('radix-converter')
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(screen.getByText('请输入要转换的数值')).toBeVisible()
  // FF is valid in base 16 but not in the chosen base 10, and the sentence names the base by the
  // field's title.
  await screen.getByLabelText('十进制数值').fill('FF')
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(screen.getByText('输入不是有效的 十进制数值')).toBeVisible()
})

// An unmapped character doesn't fail the run: 中 and 国 are converted and A is named in the notice.
test('what has no telegraph code is named, and each direction keeps its own text', async () => {
  const screen = await renderTool('telegraph-translator')
  const field = screen.getByRole('textbox').first()
  await field.fill('中A国')
  await screen.getByRole('button', { name: '转换为电报码' }).click()
  await expect.element(screen.getByText('已转换收录汉字；未收录：A')).toBeVisible()
  await screen.getByText('电报码转中文').click()
  // The decoding side was never edited, so it still shows its sample.
  await expect.element(field).toHaveTextContent('0022 0948 0086 3046')
  await expect.element(screen.getByText('已转换收录汉字；未收录：A')).not.toBeInTheDocument()
  await screen.getByText('中文转电报码').click()
  await expect.element(field).toHaveTextContent('中A国')
})

// The field starts with a sample text. Typing goes through the keyboard because `fill` would
// replace the content itself and prove nothing. The second click must not empty the field again,
// and the anchored pattern rules out any rest of the sample.
test('what is typed first takes the place of the example', async () => {
  const screen = await renderTool('telegraph-translator')
  const field = screen.getByRole('textbox').first()
  await field.click()
  await userEvent.keyboard('A')
  await field.click()
  await userEvent.keyboard('B')
  await expect.element(field).toHaveTextContent(/^AB$/)
})
