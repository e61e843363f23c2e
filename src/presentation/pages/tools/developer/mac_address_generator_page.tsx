import InfoRounded from '@mui/icons-material/InfoRounded'
import SettingsEthernetRounded from '@mui/icons-material/SettingsEthernetRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import * as MacAddressTools from '@/domain/services/developer/mac_address_tools'
import { choice, slider, toggle } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { GeneratorFrame } from './generator_frame'

const kindFields = {
  kind: choice('接收范围', { unicast: '单播', multicast: '组播' }),
  administration: choice('管理方式', { locallyAdministered: '本地', universallyAdministered: '全局' }),
}

const kindNotes = {
  unicast: '单播：I/G 位为 0，用于单个网络接口。',
  multicast: '组播：I/G 位为 1，用于一组接收者。',
  locallyAdministered: '本地管理：U/L 位为 1，不代表厂商分配地址。',
  universallyAdministered: '全局管理：U/L 位为 0；随机生成值仍不代表真实厂商 OUI。',
}

const fields = {
  count: slider('生成数量', 5, { min: 1, max: 20, counted: '数量' }),
  format: choice('显示格式', {
    colon: '冒号 AA:BB:CC:DD:EE:FF',
    hyphen: '短横线 AA-BB-CC-DD-EE-FF',
    ciscoDot: 'Cisco 点分 AABB.CCDD.EEFF',
    plain: '纯文本 AABBCCDDEEFF',
  }),
  uppercase: toggle('使用大写十六进制', true),
}

const says = {
  generate: '生成 MAC 地址',
  generated: (count: number) => `已生成 ${count} 个不重复地址`,
  placeholder: '设置地址类型和格式后生成结果',
  copy: (number: number) => `复制第 ${number} 个地址`,
  copied: '地址已复制',
  copyAll: '复制全部',
  allCopied: '全部地址已复制',
}

export function MacAddressGeneratorPage({ tool }: ToolPageProps) {
  const kinds = useForm(kindFields)
  const form = useForm(fields)
  const task = useToolTask<string[]>()
  return (
    <GeneratorFrame
      tool={tool}
      task={task}
      generate={() => MacAddressTools.generate({ ...kinds.read(), ...form.read() })}
      says={says}
    >
      <ToolSectionPanel title="地址类型" icon={SettingsEthernetRounded} subtitle="首字节标志位会根据类型自动设置">
        <ToolFields form={kinds} />
      </ToolSectionPanel>
      <ToolSectionPanel title="生成设置" icon={TuneRounded}>
        <ToolFields form={form} />
      </ToolSectionPanel>
      <ToolSectionPanel title="类型说明" icon={InfoRounded}>
        {Object.values(kinds.shown).map((kind) => (
          <p key={kind}>{kindNotes[kind]}</p>
        ))}
      </ToolSectionPanel>
    </GeneratorFrame>
  )
}
