export * from './css_to_javascript'
export * from './directory_tree'
export * from './english_text'
export * from './html_tags'
