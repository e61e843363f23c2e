/** The object in a reply that is a call of a function, such as `draws(({ … }));`. */
export function calledObject(text: string) {
  return JSON.parse(text.slice(text.indexOf('{'), text.lastIndexOf('}') + 1))
}
