import { ChangeNotifier } from '@/core/change_notifier'
import { type Form, StoredValue } from '@/platform/storage/stored_value'
import { CloudSyncController } from './cloud_sync_controller'

const all = new Set<{ clear(): Promise<void> }>()

/** Empties what this device keeps of an account that is gone, as if it had never been here. */
export async function forgetAccount(): Promise<void> {
  await Promise.all(Array.from(all, (value) => value.clear()))
  await CloudSyncController.forgetAccount()
}

/** A stored value that every account on this device has for itself: nobody sees or changes another's. */
export class AccountValue<T> extends ChangeNotifier {
  readonly #byName = new Map<string, StoredValue<T>>()
  /** The value of the account of this moment, once the device has told which one that is. */
  #current?: StoredValue<T>

  constructor(
    private readonly key: string,
    private readonly form: Form<T>,
  ) {
    super()
    CloudSyncController.addListener(() => this.#follow())
    this.#follow()
    all.add(this)
  }

  get value(): T {
    return this.#current?.value ?? this.form.empty
  }

  /** Ends when the stored value is here, or when the browser refuses to give it. */
  async load(): Promise<void> {
    await CloudSyncController.loaded
    await this.#current?.loaded
  }

  /** As `keep` of a stored value. */
  async keep(change: (value: T) => T): Promise<void> {
    if (!this.#current) await this.load()
    await this.#current?.keep(change)
  }

  clear(): Promise<void> {
    return this.keep(() => this.form.empty)
  }

  #follow(): void {
    const name = CloudSyncController.ownName(this.key)
    if (name === undefined) return
    const own = this.#byName.get(name) ?? this.#open(name)
    if (own === this.#current) return
    this.#current = own
    this.notifyListeners()
  }

  #open(name: string): StoredValue<T> {
    const own = new StoredValue(name, this.form)
    own.addListener(() => this.notifyListeners())
    this.#byName.set(name, own)
    return own
  }
}
