import { defineConfig } from 'vite'

/** Bundles the local server and its worker thread for Node. Packages stay in node_modules. */
export default defineConfig({
  resolve: { alias: { '@': new URL('./src', import.meta.url).pathname } },
  publicDir: false,
  build: {
    ssr: true,
    outDir: 'dist-server',
    target: 'node20',
    rolldownOptions: {
      input: ['server/main.ts', 'server/worker.ts'],
      // All in one folder: the server looks for its thread beside itself.
      output: { chunkFileNames: '[name].js' },
    },
  },
})
