import type { ToolPages } from '@/presentation/routing/tool_pages'

const table = () => import('./reshape_text_page').then((m) => m.FourthBatchTextPage)

const lineForm = () => import('./line_forms_page').then((m) => m.LineFormsPage)

export const pages: ToolPages = {
  'blank-line-cleaner': table,
  'case-converter': table,
  'chinese-word-segmenter': () =>
    import('./chinese_word_segmenter_tool_page').then((m) => m.ChineseWordSegmenterToolPage),
  'css-to-js': lineForm,
  'directory-tree': () => import('./directory_tree_tool_page').then((m) => m.DirectoryTreeToolPage),
  'emoji-list': () => import('./emoji_list_page').then((m) => m.EmojiListPage),
  'english-text-converter': lineForm,
  'fancy-nickname-generator': () =>
    import('./fancy_nickname_generator_tool_page').then((m) => m.FancyNicknameGeneratorToolPage),
  'html-tag-remover': lineForm,
  'keyword-filter': lineForm,
  'line-cleaner': lineForm,
  'line-decorator': lineForm,
  'link-list-converter': () => import('./link_list_converter_page').then((m) => m.LinkListConverterPage),
  'long-text-splitter': () => import('./long_text_splitter_tool_page').then((m) => m.LongTextSplitterToolPage),
  'lorem-generator': table,
  'magic-text': () => import('./text_magic_tool_page').then((m) => m.TextMagicToolPage),
  'markdown-editor': () => import('./markdown_editor_page').then((m) => m.MarkdownEditorPage),
  'naming-converter': () => import('./naming_converter_tool_page').then((m) => m.NamingConverterToolPage),
  'number-extractor': () => import('./number_extractor_tool_page').then((m) => m.NumberExtractorToolPage),
  'punctuation-converter': () =>
    import('./punctuation_converter_tool_page').then((m) => m.PunctuationConverterToolPage),
  'rich-text-editor': () => import('./rich_text_editor_page').then((m) => m.RichTextEditorPage),
  'simplified-traditional-converter': () =>
    import('./simplified_traditional_converter_tool_page').then((m) => m.SimplifiedTraditionalConverterToolPage),
  'slug-generator': table,
  'symbol-list': () => import('./symbol_list_page').then((m) => m.SymbolListPage),
  'text-deduplicate': () => import('./text_deduplicate_tool_page').then((m) => m.TextDeduplicateToolPage),
  'text-diff': () => import('./text_diff_tool_page').then((m) => m.TextDiffToolPage),
  'text-prefix-suffix': table,
  'text-replace': lineForm,
  'text-reverser': table,
  'text-shuffler': table,
  'text-sorter': table,
  'text-statistics': () => import('./text_statistics_tool_page').then((m) => m.TextStatisticsToolPage),
  'text-template-renderer': () =>
    import('./text_template_renderer_tool_page').then((m) => m.TextTemplateRendererToolPage),
  'text-to-list': lineForm,
  'text-truncator': table,
  'url-extractor': () => import('./url_extractor_tool_page').then((m) => m.UrlExtractorToolPage),
  'url-filename-extractor': () => import('./url_filename_extractor_page').then((m) => m.UrlFilenameExtractorPage),
  'word-frequency': () => import('./word_frequency_tool_page').then((m) => m.WordFrequencyToolPage),
}
