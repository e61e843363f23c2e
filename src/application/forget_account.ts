import { DraftStore } from '@/platform/storage/draft_store'
import { removeStored } from '@/platform/storage/stored_value'
import { TabCopy } from '@/platform/storage/tab_copy'
import { storedNames } from './account_lists'
import { CloudSyncController } from './cloud_sync_controller'

/** Removes what this device keeps of an account that is gone, as if it had never been here. */
export async function forgetAccount(): Promise<void> {
  const owner = CloudSyncController.privateName('', CloudSyncController.account)
  const removing = [removeStored(storedNames()), owner !== undefined && DraftStore.removeOf(owner)]
  TabCopy.clear()
  await Promise.all(removing).catch((error) => console.debug('[storage] not all is removed: ', error))
  await CloudSyncController.forgetAccount()
}
