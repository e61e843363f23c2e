import { defineConfig } from 'vite'

/** Bundles the local server for Node. Packages stay in node_modules. */
export default defineConfig({
  resolve: { alias: { '@': new URL('./src', import.meta.url).pathname } },
  publicDir: false,
  build: { ssr: 'server/main.ts', outDir: 'dist-server', target: 'node20' },
})
