import { useEffect, useState } from 'react'
import * as FeatureGate from '@/core/env/feature_gate'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { TimelineRailItem } from './timeline_rail_item'
import { builtInEntries, entryOfNote, type UpdateLogEntry } from './update_log_entries'
import styles from './update_log_timeline.module.css'

/** What changed from version to version. */
export function UpdateLogTimeline() {
  const [entries, setEntries] = useState(builtInEntries)

  useEffect(() => {
    if (!FeatureGate.moduleEnabled('release_notes')) return
    // Without an answer the app's own entries stay.
    TesselBackendApi.releaseNotes().then(
      (notes) => notes.length > 0 && setEntries(notes.map(entryOfNote)),
      (error) => console.debug('[release notes]', error),
    )
  }, [])

  return (
    <ul>
      {entries.map((entry, index) => (
        <TimelineRailItem
          // biome-ignore lint/suspicious/noArrayIndexKey: notes may lack their version, and never change places
          key={index}
          label={entry.date.slice(5)}
          color={index === 0 ? 'var(--accent)' : 'var(--muted-ink)'}
          first={index === 0}
          last={index === entries.length - 1}
        >
          <UpdateLogCard {...entry} />
        </TimelineRailItem>
      ))}
    </ul>
  )
}

function UpdateLogCard({ version, tag, date, lines }: UpdateLogEntry) {
  return (
    <div className={styles.entry}>
      <SoftPanel shadowed={false}>
        <div className={styles.heading}>
          <h2 className={styles.version}>{version}</h2>
          <span className={styles.tag}>{tag}</span>
          <time className={styles.date}>{date}</time>
        </div>
        <ul className={styles.lines}>
          {lines.map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
      </SoftPanel>
    </div>
  )
}
