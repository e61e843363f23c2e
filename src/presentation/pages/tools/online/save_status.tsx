/*
 * Shows a media saver's progress, its latest notice and, after a shareable export, a card for the
 * file.
 */
import { ExportedFileCard } from '@/presentation/pages/tools/frame/exported_file_card'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './save_status.module.css'
import type { MediaSaver } from './use_media_saver'

/** How far saving is, beside the buttons that save. */
export function SaveStatus({ saver: { busy, notice, file } }: { saver: MediaSaver }) {
  // A notice that counts is kept from being read aloud at each step. While busy without a notice,
  // a general text stands in.
  return (
    <>
      <p role="status" aria-live={notice?.counts ? 'off' : 'polite'} className={styles.status} data-kind={notice?.kind}>
        {busy && <Spinner size={18} />}
        {notice?.text ?? (busy && '正在处理…')}
      </p>
      {file.exported?.isShareable && <ExportedFileCard file={file} exported={file.exported} />}
    </>
  )
}
