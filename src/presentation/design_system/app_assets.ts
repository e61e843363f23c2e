/** The pictures under `public/assets/` that code looks up; a view names its own pictures itself. */
export const AppAssets = {
  /** Not every premium tool has one: show the tool's glyph when it can't be loaded. */
  premiumToolIllustration: (toolId: string): string => `assets/illustrations/premium/${toolId}.avif`,

  /** The drawn icon of the tools that have one. */
  toolIcons: {
    'image-compress': 'assets/icons/category_image.avif',
    'color-picker': 'assets/icons/tool_color_picker.avif',
    'text-extract': 'assets/icons/tool_text_extract.avif',
    zip: 'assets/icons/tool_file_zip.avif',
    countdown: 'assets/icons/tool_countdown.avif',
    pdf: 'assets/icons/tool_pdf.avif',
    'pdf-word': 'assets/icons/tool_pdf_word.avif',
    currency: 'assets/icons/tool_currency.avif',
    qr: 'assets/icons/tool_qr.avif',
    'video-audio': 'assets/icons/tool_video_audio.avif',
    'id-photo': 'assets/icons/tool_id_photo.avif',
    table: 'assets/icons/tool_table.avif',
  } as Readonly<Record<string, string>>,
}
