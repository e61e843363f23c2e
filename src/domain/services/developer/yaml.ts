import { jsonIn, writeJson } from '@/core/json'
import { layOutYaml } from './yaml_layout'
import { readYamlValues } from './yaml_reader'
import { writeYaml } from './yaml_writer'

/** Several documents become a list. */
export function yamlToJson(text: string, indented: boolean): string {
  const values = readYamlValues(text)
  const [document = new Map()] = values
  return writeJson(values.length > 1 ? values : document, indented ? 2 : 0)
}

/** Compressed it is JSON, which every YAML reader reads too. */
export function formatYaml(text: string, compress: boolean): string {
  if (compress) return yamlToJson(text, false)
  const json = jsonIn(text)
  return json === undefined ? layOutYaml(text) : writeYaml(json)
}
