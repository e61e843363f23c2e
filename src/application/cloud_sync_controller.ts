import { CloudSync } from './cloud_sync/cloud_sync'
import { openSyncStore } from './cloud_sync/sync_state'

export const CloudSyncController = new CloudSync(openSyncStore())
