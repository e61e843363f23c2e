import { defineConfig } from 'vite'

/**
 * Bundles what runs in Node: the local server with the process for its heavy work, and the home page that the build
 * draws. Packages stay in node_modules.
 */
export default defineConfig({
  resolve: { alias: { '@': new URL('./src', import.meta.url).pathname } },
  publicDir: false,
  // Hundreds of small files, of which the server needs few: read one by one they would delay each start.
  ssr: { noExternal: ['kysely'] },
  build: {
    ssr: true,
    outDir: 'dist-server',
    target: 'node20',
    rolldownOptions: {
      input: ['server/main.ts', 'server/heavy_work/job_process.ts', 'src/first_page.tsx'],
      // All in one folder: the server looks for the process of its heavy work beside itself.
      output: { chunkFileNames: '[name].js' },
    },
  },
})
