import EditCalendarRounded from '@mui/icons-material/EditCalendarRounded'
import { PrivateValue } from '@/application/private_value'
import { useNotifier } from '@/core/change_notifier'
import { cycleNotes } from '@/domain/services/calculators/health'
import * as Records from '@/domain/services/calculators/menstrual_records'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { useEntryForm } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useEmptyReason } from '@/presentation/models/use_entries'
import { useToday } from '@/presentation/models/use_today'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import pageStyles from './calculator_page.module.css'
import { MenstrualRecordDialog, recordFields, recordWith } from './menstrual_record_dialog'
import styles from './menstrual_record_page.module.css'

type MenstrualRecord = Records.MenstrualRecord

/** On this device alone: nothing of it is ever sent. */
export const cycleRecords = new PrivateValue<Records.MenstrualRecords>('menstrual_records_v1', {
  empty: [],
  decode: Records.decode,
})

const fields = recordFields()

export function MenstrualRecordPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const { value: records } = useNotifier(cycleRecords)
  const form = useEntryForm(fields)
  const task = useEmptyReason(useToolTask<void>(), cycleRecords, '经期记录读取失败，可重新记录')
  const copy = useCopy(task, '记录已复制')
  const { cycle, period, next } = Records.summarize(records, useToday())
  const newest = records.toReversed()

  const change = (update: (records: Records.MenstrualRecords) => Records.MenstrualRecords, done: string) =>
    task.run(() => cycleRecords.update(update), { done, failed: '保存失败：' })

  const add = () =>
    task.run(
      async () => {
        const record = recordWith(form.read())
        LocalToolStateStore.makeLasting()
        await cycleRecords.update((all) => Records.put(all, record))
        form.reset()
        navigator.endTap()
      },
      { done: '记录已保存', failed: '保存失败：' },
    )

  const edit = async (record: MenstrualRecord) => {
    const edited = await navigator.show<MenstrualRecord | 'remove'>((dialog) => (
      <MenstrualRecordDialog
        record={record}
        check={(edited) => Records.put(cycleRecords.value, edited, record)}
        {...dialog}
      />
    ))
    if (edited === 'remove') {
      const question = { title: '删除记录', text: '确定删除这次记录吗？', yes: '删除', severe: true }
      if (await confirm(navigator, question)) await change((all) => Records.remove(all, record), '记录已删除')
    } else if (edited) await change((all) => Records.put(all, edited, record), '记录已保存')
  }

  return (
    <ToolPageChrome tool={tool} task={task} primaryLabel="保存记录" primaryIcon={EditCalendarRounded} onPrimary={add}>
      <ToolSectionPanel title="记一次">
        <ToolFields form={form} />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="我的经期"
        subtitle="只保存在这台设备上，不会上传"
        trailing={
          <CopyButton
            label="复制全部记录"
            onCopy={records.length > 0 ? () => copy(newest.map(Records.recordText).join('\n')) : undefined}
          />
        }
      >
        {cycle !== undefined && (
          <FactList
            facts={[
              ['平均周期', `${cycle} 天`],
              ...(period === undefined ? [] : [['平均经期', `${period} 天`] as const]),
              ['预计下次', next ?? ''],
            ]}
          />
        )}
        {cycle === undefined && <EmptyResult text={records.length > 0 ? '再记一次就能估算周期。' : '还没有记录。'} />}
        <ul>
          {newest.map((record, place) => (
            <li key={record.start}>
              <button type="button" className={styles.record} onClick={() => edit(record)}>
                {Records.recordText(record, place)}
              </button>
            </li>
          ))}
        </ul>
        {cycle !== undefined &&
          cycleNotes(cycle, period ?? 5).map((note) => (
            <p key={note} className={pageStyles.note}>
              {note}
            </p>
          ))}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
