import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'file-base64-converter': () => import('./file_base64_converter_page').then((m) => m.FileBase64ConverterPage),
  'md5-digest': () => import('./digest_pages').then((m) => m.Md5ToolPage),
  'morse-codec': () => import('./morse_code_tool_page').then((m) => m.MorseCodeToolPage),
  'password-generator': () => import('./password_generator_tool_page').then((m) => m.PasswordGeneratorToolPage),
  'random-number': () => import('./random_number_tool_page').then((m) => m.RandomNumberToolPage),
  'rsa-key-generator': () => import('./rsa_key_generator_page').then((m) => m.RsaKeyGeneratorPage),
  'sha-digest': () => import('./digest_pages').then((m) => m.ShaToolPage),
  'uuid-generator': () => import('./uuid_generator_tool_page').then((m) => m.UuidGeneratorToolPage),
}
