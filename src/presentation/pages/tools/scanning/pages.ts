import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'photo-to-scan': () => import('./photo_to_scan_page').then((m) => m.PhotoToScanPage),
  'scan-to-pdf': () => import('./scan_to_pdf_page').then((m) => m.ScanToPdfPage),
  'qr-code-generator': () => import('./qr_code_generator_page').then((m) => m.QrCodeGeneratorPage),
  qr: () => import('./qr_code_generator_page').then((m) => m.QrCodeGeneratorPage),
  'qr-code-scanner': () => import('./qr_scanner_page').then((m) => m.QrScannerPage),
  'qr-code-repair': () => import('./qr_repair_page').then((m) => m.QrRepairPage),
  'barcode-generator': () => import('./barcode_generator_page').then((m) => m.BarcodeGeneratorPage),
}
