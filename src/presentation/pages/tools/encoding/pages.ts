import type { ToolPages } from '@/presentation/routing/tool_pages'

const codec = () => import('./codec_page').then((m) => m.CodecPage)
const cipher = () => import('./cipher_page').then((m) => m.CipherPage)

export const pages: ToolPages = {
  'aes-converter': cipher,
  'base64-codec': codec,
  'binary-converter': codec,
  'file-base64-converter': () => import('./file_base64_converter_page').then((m) => m.FileBase64ConverterPage),
  'md5-digest': () => import('./digest_pages').then((m) => m.Md5ToolPage),
  'morse-codec': () => import('./morse_code_tool_page').then((m) => m.MorseCodeToolPage),
  'password-generator': () => import('./password_generator_tool_page').then((m) => m.PasswordGeneratorToolPage),
  'random-number': () => import('./random_number_tool_page').then((m) => m.RandomNumberToolPage),
  'radix-converter': codec,
  'rc4-converter': cipher,
  'rsa-key-generator': () => import('./rsa_key_generator_page').then((m) => m.RsaKeyGeneratorPage),
  'sha-digest': () => import('./digest_pages').then((m) => m.ShaToolPage),
  'telegraph-translator': codec,
  'unicode-converter': codec,
  'url-codec': codec,
  'uuid-generator': () => import('./uuid_generator_tool_page').then((m) => m.UuidGeneratorToolPage),
}
