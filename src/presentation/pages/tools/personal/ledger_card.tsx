import CallMadeRounded from '@mui/icons-material/CallMadeRounded'
import CallReceivedRounded from '@mui/icons-material/CallReceivedRounded'
import DeleteOutlineRounded from '@mui/icons-material/DeleteOutlineRounded'
import { dayOf, type LedgerEntry, signedMoney } from '@/domain/services/personal/ledger'
import { EntryCard } from '@/presentation/widgets/panels/entry_card'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { kindColors } from './ledger_colors'

export function LedgerCard({ entry, onRemove }: { entry: LedgerEntry; onRemove: () => void }) {
  const { category, note, isIncome } = entry
  const [year, month, day] = dayOf(entry).split('-').map(Number)
  const color = isIncome ? kindColors.income : kindColors.expense
  return (
    <EntryCard
      title={category}
      value={signedMoney(entry, '¥')}
      color={color}
      icon={<SoftIconBox icon={isIncome ? CallReceivedRounded : CallMadeRounded} size={42} color={color} />}
      onPress={onRemove}
      more={{ label: '删除记录', icon: DeleteOutlineRounded }}
      onMore={onRemove}
    >
      <span>
        {note || '无备注'} · {year !== new Date().getFullYear() && `${year}年`}
        {month}月{day}日
      </span>
    </EntryCard>
  )
}
