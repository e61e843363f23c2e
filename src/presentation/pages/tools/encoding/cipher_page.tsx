/*
 * Defines the AES and RC4 tools as rows for the shared text form page. A row's functions get the
 * current field values, so button, titles and result follow the chosen mode. `operate` hands the
 * text and secrets to a worker under the page's signal and turns the answer into the result shown.
 * A change of mode, password, key or format clears the task first, so a result stays only beside
 * the settings that made it.
 */
import LockOpenRounded from '@mui/icons-material/LockOpenRounded'
import LockRounded from '@mui/icons-material/LockRounded'
import { encodeUtf8 } from '@/core/bytes'
import { encodingService } from '@/platform/workers/encoding/encoding_worker'
import { keyService } from '@/platform/workers/encoding/key_worker'
import { choice, secret } from '@/presentation/models/fields'
import type { Fields } from '@/presentation/models/form'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { TextFormPage, type TextFormState, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const formats = { base64: 'Base64', hex: 'Hex' }
/**
 * The labels are reused inside sentences: the failure prefix, the AES result title and the RC4
 * notice are built from them.
 */
const modes = { encrypt: '加密', decrypt: '解密' }
/** A ciphertext doesn't show which text and password made it, so it never stands beside others. */
const clear = ({ task }: Pick<TextFormState<Fields, never>, 'task'>) => task.clear()
/**
 * Gives the start of the failure message; the error supplies the rest, as in '解密失败：密码错误或密文已被篡改'.
 */
const failed = ({ mode }: { readonly mode: keyof typeof modes }) => `${modes[mode]}失败：`

const tools = {
  'aes-converter': textForm({
    action: ({ mode }) => (mode === 'encrypt' ? ['安全加密', LockRounded] : ['验证并解密', LockOpenRounded]),
    settingsSubtitle: 'AES-256-GCM · PBKDF2-HMAC-SHA256 · 120,000 次迭代',
    fields: {
      mode: choice('处理方式', modes),
      password: secret('密码', { hint: '输入加密或解密密码', note: '至少 8 个字符；密码不会写入加密结果' }),
    },
    changed: { mode: clear, password: clear },
    // Both modes share the one field `text`; only its title and hint change with the mode.
    texts: ({ mode }) => ({
      text: {
        ...(mode === 'encrypt'
          ? { title: '待加密文本', hint: '输入需要保护的文本' }
          : { title: '加密文本包', hint: '粘贴 KVQ-AES-1: 开头的密文' }),
        minLines: 7,
        maxLines: 12,
        monospace: true,
        optional: true,
        dropsResult: true,
      },
    }),
    async operate({ text, mode, password }, signal) {
      // A failed decryption rejects here, so the notice about passed authentication is reached
      // only with a plain text in hand. The size is counted in UTF-8 bytes, not characters: '你好'
      // gives 6 B.
      if (mode === 'decrypt') {
        const plain = await keyService.run('decryptText', [text, password], signal)
        return { text: plain, notice: '认证通过，解密完成', note: `还原 ${encodeUtf8(plain).length} B UTF-8 文本` }
      }
      // The worker returns both sizes with the packet. 'abc' gives 3 B of text and 47 B of packet.
      const encrypted = await keyService.run('encryptText', [text, password], signal)
      const { packetText, plainByteCount, packetByteCount } = encrypted
      return {
        text: packetText,
        notice: 'AES-256-GCM 加密完成',
        note: `原文 ${plainByteCount} B · 加密包 ${packetByteCount} B`,
      }
    },
    working: ({ mode }) => (mode === 'encrypt' ? '正在派生密钥并加密' : '正在验证并解密'),
    failed,
    // The file name is built from the mode key: 'encrypt' gives `tessel-aes-encrypted.txt`,
    // 'decrypt' gives `tessel-aes-decrypted.txt`. Renaming a key would change the name.
    result: ({ mode }) => ({
      title: `${modes[mode]}结果`,
      placeholder: '处理完成后在这里显示结果',
      monospace: true,
      file: { ...fileKinds.txt, label: '导出文本文件', name: `tessel-aes-${mode}ed.txt` },
    }),
  }),
  'rc4-converter': textForm({
    warning: 'RC4 已不具备现代安全性，仅用于读取或生成旧系统兼容数据。新数据请使用 AES 工具。',
    action: ({ mode }) => (mode === 'encrypt' ? ['加密文本', LockRounded] : ['解密文本', LockOpenRounded]),
    settingsTitle: '处理设置',
    fields: {
      mode: choice('处理方式', modes),
      format: choice('密文格式', formats),
      key: secret('UTF-8 密钥', { hint: '输入旧系统使用的原始密钥' }),
    },
    changed: { mode: clear, format: clear, key: clear },
    // In decrypt mode the title names the chosen format, such as 'Hex 密文', so the user sees which
    // form is expected.
    texts: ({ mode, format }) => ({
      text: {
        ...(mode === 'encrypt'
          ? { title: '明文', hint: '输入待加密文本' }
          : { title: `${formats[format]} 密文`, hint: '粘贴待解密密文' }),
        minLines: 6,
        maxLines: 10,
        monospace: true,
        optional: true,
        dropsResult: true,
      },
    }),
    async operate({ text, mode, key, format }, signal) {
      // `format` is passed in both directions: it is the form written when encrypting and the form
      // read when decrypting.
      const operation = mode === 'encrypt' ? 'encryptRc4' : 'decryptRc4'
      const made = await encodingService.run(operation, [text, key, format], signal)
      return { text: made, notice: `RC4 ${modes[mode]}完成` }
    },
    failed,
    result: { title: '转换结果', placeholder: '转换后在这里显示可复制结果', monospace: true },
  }),
}

export const CipherPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
