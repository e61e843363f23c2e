import { ChangeNotifier } from '@/core/change_notifier'
import { type Form, StoredValue } from '@/platform/storage/stored_value'
import { type AccountList, storedName } from './account_lists'
import { CloudSyncController } from './cloud_sync_controller'

/** A stored value that every account on this device has for itself: nobody sees or changes another's. */
export class AccountValue<T> extends ChangeNotifier {
  readonly #byName = new Map<string, StoredValue<T>>()
  /** The value of the account of this moment, once the device has told which one that is. */
  #current?: StoredValue<T>

  constructor(
    protected readonly key: AccountList,
    private readonly form: Form<T>,
  ) {
    super()
    CloudSyncController.addListener(() => this.#follow())
    this.#follow()
  }

  get value(): T {
    return this.#current?.value ?? this.form.empty
  }

  /** Ends when the stored value is here, or when the browser refuses to give it. */
  get loaded(): Promise<void> {
    return CloudSyncController.loaded.then(() => this.#current?.loaded)
  }

  get failedToLoad(): boolean {
    return this.#current?.failedToLoad ?? false
  }

  /** As `update` of a stored value. */
  async update(change: (value: T) => T): Promise<void> {
    if (!this.#current) await this.loaded
    await this.#current?.update(change)
  }

  /** As `keep` of a stored value. */
  async keep(change: (value: T) => T): Promise<void> {
    if (!this.#current) await this.loaded
    await this.#current?.keep(change)
  }

  protected nameNow(): string | undefined {
    return storedName(this.key)
  }

  #follow(): void {
    const name = this.nameNow()
    if (name === undefined) return
    const own = this.#open(name)
    if (own === this.#current) return
    this.#current = own
    this.notifyListeners()
  }

  #open(name: string): StoredValue<T> {
    const known = this.#byName.get(name)
    if (known) return known
    const own = new StoredValue(name, this.form)
    own.addListener(() => this.notifyListeners())
    this.#byName.set(name, own)
    return own
  }
}
