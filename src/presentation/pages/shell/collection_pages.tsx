import type { ToolItem } from '@/domain/entities/tool_item'
import { ProfileSubPageScaffold } from './profile_sub_page_scaffold'
import type { DiscoveryGroup } from './shell_pages'

export function NewToolsPage(_: { tools: readonly ToolItem[] }) {
  return <ProfileSubPageScaffold title="最近上新" />
}

export function RecentToolsPage() {
  return <ProfileSubPageScaffold title="最近使用" />
}

export function DiscoverPage() {
  return <ProfileSubPageScaffold title="发现工具" />
}

export function DiscoverGroupPage(_: { group: DiscoveryGroup }) {
  return <ProfileSubPageScaffold title="发现工具" />
}

export function PopularToolsPage(_: { tools: readonly ToolItem[] }) {
  return <ProfileSubPageScaffold title="大家都在用" />
}
