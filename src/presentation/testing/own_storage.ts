// Test files share one browser. Each gets a storage of its own, so that none depends on what an earlier one has left.
const openDatabase = IDBFactory.prototype.open
const testFile = crypto.randomUUID()

IDBFactory.prototype.open = function (name, version) {
  return openDatabase.call(this, `${testFile} ${name}`, version)
}
localStorage.clear()

export {}
