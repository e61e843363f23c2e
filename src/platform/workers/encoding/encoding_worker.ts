import * as FileBase64Tools from '@/core/file_base64_tools'
import * as BinaryTextTools from '@/domain/services/encoding/binary_text_tools'
import { decodeFile } from '@/domain/services/encoding/decoded_file'
import * as EncodingTools from '@/domain/services/encoding/encoding_tools'
import * as HashTools from '@/domain/services/encoding/hash_tools'
import * as MorseCodeTools from '@/domain/services/encoding/morse_code_tools'
import * as Rc4Tools from '@/domain/services/encoding/rc4_tools'
import * as TelegraphCodeTools from '@/domain/services/encoding/telegraph_code_tools'
import { service } from '@/platform/workers/service'

export const encodingService = service(
  {
    ...EncodingTools,
    ...HashTools,
    convertBinary: BinaryTextTools.convert,
    convertMorse: MorseCodeTools.convert,
    encryptRc4: Rc4Tools.encrypt,
    decryptRc4: Rc4Tools.decrypt,
    encodeTelegraph: TelegraphCodeTools.encode,
    decodeTelegraph: TelegraphCodeTools.decode,
    encodeFile: FileBase64Tools.encode,
    decodeFile,
  },
  () => new Worker(new URL('./encoding_worker.ts', import.meta.url), { type: 'module' }),
)
