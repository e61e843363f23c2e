import ChecklistRounded from '@mui/icons-material/ChecklistRounded'
import EditNoteRounded from '@mui/icons-material/EditNoteRounded'
import PlaylistAddRounded from '@mui/icons-material/PlaylistAddRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { PrivateValue } from '@/application/private_value'
import { newTimeId } from '@/core/dates'
import { change } from '@/core/entries'
import * as Todos from '@/domain/services/personal/todos'
import { choice } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { entryName, useEntries } from '@/presentation/models/use_entries'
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
import { TodoCard } from './todo_card'

export const todos = new PrivateValue<Todos.Todos>('vantor_todos', { empty: [], decode: Todos.decode })

const categories = { 工作: '工作', 生活: '生活', 学习: '学习', 其他: '其他' }
const filters = { 全部: '全部', 工作: '工作', 生活: '生活', 学习: '学习' }

/** What the user enters for a new to-do, or changes of this one. */
const fieldsOf = ({ title, category = '工作' }: Partial<Todos.TodoEntry> = {}) => ({
  title: entryName('待办内容', { start: title }),
  category: choice<string>('分类', { ...categories, [category]: category }, { start: category }),
})
const fields = fieldsOf()

export function TodoListToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const navigator = useNavigator()
  const { entries, task, save, add, remove } = useEntries(todos, '待办数据读取失败，可重新添加')
  const [filter, setFilter] = useState<keyof typeof filters>('全部')
  const shown = filter === '全部' ? entries : entries.filter(({ category }) => category === filter)
  const completed = entries.filter((todo) => todo.completed).length

  // In a long list, or under another category, one doesn't see it.
  const addTodo = () =>
    add(form, (values) => ({ id: newTimeId(), ...values, completed: false }), { done: '已添加到清单末尾' })

  const edit = async (todo: Todos.TodoEntry) => {
    const edited = await editFields(navigator, '编辑待办', fieldsOf(todo))
    if (edited) await save((all) => change(all, todo, edited))
  }

  const confirmRemove = (todo: Todos.TodoEntry) => remove(todo, '删除待办', `确定删除“${todo.title}”吗？`)

  const openMenu = async (todo: Todos.TodoEntry, button: HTMLElement) => {
    const chosen = await chooseFromMenu(navigator, button, { edit: '编辑', remove: '删除' })
    if (chosen === 'edit') await edit(todo)
    if (chosen === 'remove') await confirmRemove(todo)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="添加待办"
      primaryIcon={PlaylistAddRounded}
      onPrimary={addTodo}
    >
      <ToolSectionPanel title="新建待办" icon={EditNoteRounded}>
        <ToolFields form={form} />
      </ToolSectionPanel>
      <SegmentedChoice label="显示的分类" options={filters} value={filter} onChange={setFilter} />
      <ToolSectionPanel
        data-result
        title="待办清单"
        icon={ChecklistRounded}
        subtitle={entries.length > 0 ? `已完成 ${completed} / ${entries.length}` : '暂无事项'}
      >
        <EntryList
          entries={shown}
          filter={filter}
          empty={entries.length > 0 ? `“${filter}”分类暂无事项。` : '添加第一条待办后，可在这里勾选完成或删除。'}
        >
          {(todo) => (
            <TodoCard
              todo={todo}
              onToggle={(completed) => save((all) => change(all, todo, { completed }))}
              onEdit={() => edit(todo)}
              onRemove={() => confirmRemove(todo)}
              onMenu={(button) => openMenu(todo, button)}
            />
          )}
        </EntryList>
      </ToolSectionPanel>
      <ToolResultPanel
        title="清单文本"
        placeholder="添加待办后可复制完整清单"
        value={Todos.summary(entries)}
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
}
