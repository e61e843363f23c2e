import type { ReactNode } from 'react'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { SectionTitle } from '@/presentation/widgets/panels/section_title'
import styles from './home_section.module.css'

interface HomeSectionProps {
  icon: ToolIconName
  title: string
  actionLabel: string
  onAction: () => void
  children: ReactNode
}

export function HomeSection({ children, ...title }: HomeSectionProps) {
  return (
    <section className={styles.section}>
      <SectionTitle {...title} />
      {children}
    </section>
  )
}
