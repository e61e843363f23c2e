/** The pictures under `public/assets/` that code looks up; a view names its own pictures itself. */
export const AppAssets = {
  /** Not every premium tool has one: show the tool's glyph when it can't be loaded. */
  premiumToolIllustration: (toolId: string): string => `assets/illustrations/premium/${toolId}.webp`,

  /** The drawn icon of the tools that have one. */
  toolIcons: {
    'image-compress': 'assets/icons/category_image.png',
    'color-picker': 'assets/icons/tool_color_picker.png',
    'text-extract': 'assets/icons/tool_text_extract.png',
    zip: 'assets/icons/tool_file_zip.png',
    countdown: 'assets/icons/tool_countdown.png',
    pdf: 'assets/icons/tool_pdf.png',
    'pdf-word': 'assets/icons/tool_pdf_word.png',
    currency: 'assets/icons/tool_currency.png',
    qr: 'assets/icons/tool_qr.png',
    'video-audio': 'assets/icons/tool_video_audio.png',
    'id-photo': 'assets/icons/tool_id_photo.png',
    table: 'assets/icons/tool_table.png',
  } as Readonly<Record<string, string>>,
}
