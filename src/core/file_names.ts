/** A file's name without folders and extension: "clips\a.final.mp4" gives "a.final", ".hidden" stays whole. */
export function baseName(path: string): string {
  const name = path.slice(Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\')) + 1)
  return name.lastIndexOf('.') > 0 ? name.slice(0, name.lastIndexOf('.')) : name
}
