/** Runs a task while no other tab runs one of this name. Without a secure context browsers have no locks. */
export function exclusive<T>(name: string, task: () => Promise<T>): Promise<T> {
  return globalThis.navigator?.locks ? navigator.locks.request(name, task) : task()
}
