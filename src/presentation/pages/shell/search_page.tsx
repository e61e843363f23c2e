import { ProfileSubPageScaffold } from './profile_sub_page_scaffold'

export function SearchPage() {
  return <ProfileSubPageScaffold title="搜索" />
}
