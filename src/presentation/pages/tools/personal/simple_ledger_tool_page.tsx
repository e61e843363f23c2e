import AccountBalanceWalletRounded from '@mui/icons-material/AccountBalanceWalletRounded'
import AddCardRounded from '@mui/icons-material/AddCardRounded'
import ReceiptLongRounded from '@mui/icons-material/ReceiptLongRounded'
import { useMemo } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { PrivateValue } from '@/application/private_value'
import { dateTimeText, newTimeId } from '@/core/dates'
import { trim } from '@/core/text'
import * as Ledger from '@/domain/services/personal/ledger'
import { choice, line, onlyIf } from '@/presentation/models/fields'
import { type Field, useForm } from '@/presentation/models/form'
import { useEntries } from '@/presentation/models/use_entries'
import { useToday } from '@/presentation/models/use_today'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { EntryList } from '@/presentation/widgets/panels/entry_list'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { LedgerCard } from './ledger_card'
import { LedgerOverview } from './ledger_overview'

export const ledger = new PrivateValue<Ledger.Ledger>('vantor_ledger', {
  empty: [],
  decode: Ledger.decode,
  encode: Ledger.encode,
})

const amount: Field<string, number> = {
  label: '金额（元）',
  start: '',
  control: { kind: 'line', inputMode: 'decimal' },
  read: Ledger.amountOf,
}

const expenses = ['餐饮', '交通', '购物', '娱乐', '居住', '医疗', '教育', '其他支出']
const incomes = ['工资', '奖金', '红包', '理财', '兼职', '其他收入']
const categoryOf = (categories: readonly string[]) =>
  choice<string>('分类', Object.fromEntries(categories.map((category) => [category, category])))

const fields = {
  kind: choice('记录一笔', { expense: '支出', income: '收入' }),
  amount,
  expense: onlyIf('kind', 'expense', categoryOf(expenses)),
  income: onlyIf('kind', 'income', categoryOf(incomes)),
  note: { ...line('备注（可选）'), read: trim },
}

export function SimpleLedgerToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const { entries, task, add, remove } = useEntries(ledger, '账本读取失败，可重新记录')
  const today = useToday()
  const totals = useMemo(() => Ledger.totals(entries, today), [entries, today])
  const summary = useMemo(() => Ledger.summary(entries, totals.balance), [entries, totals])

  const addEntry = () =>
    add(
      form,
      ({ kind, amount, expense, income, note }) => ({
        id: newTimeId(),
        amount,
        isIncome: kind === 'income',
        category: expense ?? income ?? '',
        note,
        createdAt: dateTimeText(new Date()),
      }),
      { put: (all, entry) => [entry, ...all] },
    )

  const removeEntry = (entry: Ledger.LedgerEntry) =>
    remove(entry, '删除记录', `确定删除“${entry.category} ${Ledger.money(entry.amount)} 元”吗？`)

  return (
    <ToolPageChrome tool={tool} task={task} primaryLabel="保存记录" primaryIcon={AddCardRounded} onPrimary={addEntry}>
      <LedgerOverview totals={totals} />
      <ToolSectionPanel title="记录一笔" icon={AccountBalanceWalletRounded}>
        <ToolFields
          form={form}
          panelTitle="记录一笔"
          onChange={(name) => {
            // Another kind begins with its first category.
            if (name === 'kind') form.fill({ expense: expenses[0], income: incomes[0] })
          }}
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="最近记录"
        icon={ReceiptLongRounded}
        subtitle={`当前结余 ${Ledger.money(totals.balance)} 元`}
      >
        <EntryList entries={entries} empty="还没有记录。">
          {(entry) => <LedgerCard entry={entry} onRemove={() => removeEntry(entry)} />}
        </EntryList>
      </ToolSectionPanel>
      <ToolResultPanel
        title="账本摘要"
        placeholder="保存记录后可复制账本摘要"
        value={summary}
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
}
