import EventRounded from '@mui/icons-material/EventRounded'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import FavoriteRounded from '@mui/icons-material/FavoriteRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { useNotifier } from '@/core/change_notifier'
import { dateTimeText, newTimeId } from '@/core/dates'
import * as AnniversaryTools from '@/domain/services/dates/anniversary_tools'
import { StoredValue } from '@/platform/storage/stored_value'
import { useForm } from '@/presentation/models/form'
import { useToday } from '@/presentation/models/use_today'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { editFields } from '@/presentation/widgets/dialogs/fields_dialog'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { AnniversaryCard } from './anniversary_card'
import { anniversaryFields, entryWith } from './anniversary_fields'

type Entry = AnniversaryTools.AnniversaryEntry

export const anniversaries = new StoredValue<AnniversaryTools.Anniversaries>('countdown_anniversaries', {
  empty: [],
  decode: AnniversaryTools.decode,
})

const fields = anniversaryFields()
const filters = { 全部: '全部', 纪念日: '纪念', 生日: '生日', 节日: '节日' }

export function AnniversaryPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const { value: entries } = useNotifier(anniversaries)
  const form = useForm(fields)
  const [opened] = useState(() => dateTimeText(new Date()))
  const [filter, setFilter] = useState<keyof typeof filters>('全部')
  const task = useToolTask<void>()
  const today = useToday()
  const shown = filter === '全部' ? entries : entries.filter(({ category }) => category === filter)

  const save = (change: Parameters<typeof anniversaries.update>[0], done: string) =>
    task.run(() => anniversaries.update(change), { done, failed: '保存失败：' })

  const add = () => {
    try {
      const entry = entryWith(form.read(), { id: newTimeId(), date: opened })
      form.clearTyped()
      return save((all) => AnniversaryTools.put(all, entry), '纪念日已保存到本地')
    } catch (error) {
      return task.fail(error)
    }
  }

  const edit = async (entry: Entry) => {
    const values = await editFields(navigator, '编辑重要日子', anniversaryFields(entry))
    if (values) await save((all) => AnniversaryTools.put(all, entryWith(values, entry)), '纪念日已更新')
  }

  const remove = async (entry: Entry) => {
    const { title } = entry
    const question = { title: '删除重要日子', text: `确定删除“${title}”吗？`, yes: '删除', severe: true }
    if (!(await confirm(navigator, question))) return
    await save((all) => AnniversaryTools.remove(all, entry), `已删除“${title}”`)
  }

  const openMenu = async (entry: Entry, button: HTMLElement) => {
    const chosen = await chooseFromMenu(navigator, button, { edit: '编辑', remove: '删除' })
    if (chosen === 'edit') await edit(entry)
    if (chosen === 'remove') await remove(entry)
  }

  return (
    <ToolPageChrome tool={tool} task={task} primaryLabel="保存纪念日" primaryIcon={FavoriteRounded} onPrimary={add}>
      <ToolSectionPanel title="添加重要日子" icon={EventRounded}>
        <ToolFields form={form} />
      </ToolSectionPanel>
      <SegmentedChoice label="显示的分类" options={filters} value={filter} onChange={setFilter} />
      <ToolSectionPanel
        data-result
        title="我的纪念日"
        icon={FavoriteBorderRounded}
        subtitle={`共 ${entries.length} 项`}
      >
        {shown.length > 0 ? (
          <ul>
            {shown.map((entry) => (
              <AnniversaryCard
                key={entry.id}
                entry={entry}
                today={today}
                onEdit={() => edit(entry)}
                onRemove={() => remove(entry)}
                onMenu={(button) => openMenu(entry, button)}
              />
            ))}
          </ul>
        ) : (
          <EmptyResult text={entries.length > 0 ? `“${filter}”分类暂无记录。` : '还没有记录重要日子。'} />
        )}
      </ToolSectionPanel>
      <ToolResultPanel
        title="纪念日摘要"
        placeholder="保存后可复制全部纪念日摘要"
        value={AnniversaryTools.summary(entries, today)}
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
}
