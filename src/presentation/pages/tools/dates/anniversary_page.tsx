import EventRounded from '@mui/icons-material/EventRounded'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import FavoriteRounded from '@mui/icons-material/FavoriteRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { PrivateValue } from '@/application/private_value'
import { dateTimeText, newTimeId } from '@/core/dates'
import * as AnniversaryTools from '@/domain/services/dates/anniversary_tools'
import { useEntryForm } from '@/presentation/models/tab_memory'
import { useEntries } from '@/presentation/models/use_entries'
import { useToday } from '@/presentation/models/use_today'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { editFields } from '@/presentation/widgets/dialogs/fields_dialog'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { EntryList } from '@/presentation/widgets/panels/entry_list'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { AnniversaryCard } from './anniversary_card'
import { anniversaryFields, entryWith } from './anniversary_fields'

type Entry = AnniversaryTools.AnniversaryEntry

export const anniversaries = new PrivateValue<AnniversaryTools.Anniversaries>('countdown_anniversaries', {
  empty: [],
  decode: AnniversaryTools.decode,
})

const fields = anniversaryFields()
const filters = { 全部: '全部', 纪念日: '纪念', 生日: '生日', 节日: '节日' }

export function AnniversaryPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const { entries, task, save, add, remove } = useEntries(anniversaries, '纪念日读取失败，可重新记录')
  const form = useEntryForm(fields)
  const [opened] = useState(() => dateTimeText(new Date()))
  const [filter, setFilter] = useState<keyof typeof filters>('全部')
  const today = useToday()
  const shown = filter === '全部' ? entries : entries.filter(({ category }) => category === filter)

  const addEntry = () =>
    add(form, (values) => entryWith(values, { id: newTimeId(), date: opened }), {
      put: AnniversaryTools.put,
      done: '纪念日已保存到本地',
    })

  const edit = async (entry: Entry) => {
    const values = await editFields(navigator, '编辑重要日子', anniversaryFields(entry))
    if (values) await save((all) => AnniversaryTools.put(all, entryWith(values, entry)), '纪念日已更新')
  }

  const confirmRemove = (entry: Entry) =>
    remove(entry, '删除重要日子', `确定删除“${entry.title}”吗？`, `已删除“${entry.title}”`)

  const openMenu = async (entry: Entry, button: HTMLElement) => {
    const chosen = await chooseFromMenu(navigator, button, { edit: '编辑', remove: '删除' })
    if (chosen === 'edit') await edit(entry)
    if (chosen === 'remove') await confirmRemove(entry)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="保存纪念日"
      primaryIcon={FavoriteRounded}
      onPrimary={addEntry}
    >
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
        <EntryList
          entries={shown}
          filter={filter}
          empty={entries.length > 0 ? `“${filter}”分类暂无记录。` : '还没有记录重要日子。'}
        >
          {(entry) => (
            <AnniversaryCard
              entry={entry}
              today={today}
              onEdit={() => edit(entry)}
              onRemove={() => confirmRemove(entry)}
              onMenu={(button) => openMenu(entry, button)}
            />
          )}
        </EntryList>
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
