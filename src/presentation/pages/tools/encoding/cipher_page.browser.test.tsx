/*
 * Drives the AES and RC4 tools through the rendered page, from typed text to ciphertext and back.
 * Both tests look for the placeholder or a new label between runs, so that a later match can't
 * come from an earlier result.
 */
import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

// For 'abc' the packet has 47 bytes, and 47 bytes fill sixteen Base64 groups, the 64 characters
// expected after the prefix. Only prefix and length are compared; the packet itself is read from
// the page and fed back in.
test('a text goes through the AES tool and back', async () => {
  const screen = await renderTool('aes-converter')
  const result = screen.getByRole('status').last()
  const password = screen.getByLabelText('密码', { exact: true })
  await screen.getByRole('button', { name: '安全加密' }).click()
  await expect.element(screen.getByText('请输入需要加密的文本')).toBeVisible()
  await screen.getByLabelText('待加密文本').fill('abc')
  await password.fill('correct horse')
  await screen.getByRole('button', { name: '安全加密' }).click()
  await expect.element(screen.getByText('原文 3 B · 加密包 47 B')).toBeVisible()
  const packet = result.element().textContent ?? ''
  expect(packet).toMatch(/^KVQ-AES-1:.{64}$/)

  await screen.getByText('解密', { exact: true }).click()
  // Turning the mode must clear the packet before the decryption starts.
  await expect.element(result).toHaveTextContent('处理完成后在这里显示结果')
  await screen.getByLabelText('加密文本包').fill(packet)
  await screen.getByRole('button', { name: '验证并解密' }).click()
  await expect.element(screen.getByText('认证通过，解密完成')).toBeVisible()
  await expect.element(result).toHaveTextContent('abc')
  await password.fill('wrong horse')
  // Editing the password alone takes the decrypted text away, before any new run.
  await expect.element(result).toHaveTextContent('处理完成后在这里显示结果')
  await screen.getByRole('button', { name: '验证并解密' }).click()
  await expect.element(screen.getByText('解密失败：密码错误或密文已被篡改')).toBeVisible()
})

test('the RC4 tool reads and writes both forms', async () => {
  const screen = await renderTool('rc4-converter')
  const result = screen.getByRole('status').last()
  await screen.getByLabelText('明文').fill('你好 world')
  await screen.getByLabelText('UTF-8 密钥').fill('sixteen byte key')
  await screen.getByRole('button', { name: '加密文本' }).click()
  // openssl enc -rc4 -provider legacy
  await expect.element(result).toHaveTextContent('am8TbxK9btSkPNiy')
  await screen.getByText('Hex', { exact: true }).click()
  await screen.getByText('解密', { exact: true }).click()
  // The same twelve bytes as the Base64 above, written with a space and mixed case to show that
  // both are accepted. The key typed earlier is still in its field.
  await screen.getByLabelText('Hex 密文').fill('6a 6F136f12bd6ed4a43cd8b2')
  await screen.getByRole('button', { name: '解密文本' }).click()
  await expect.element(result).toHaveTextContent('你好 world')
})
