import { ProfileSubPageScaffold } from './profile_sub_page_scaffold'

export function FeedbackCenterPage() {
  return <ProfileSubPageScaffold title="反馈中心" centeredTitle />
}
