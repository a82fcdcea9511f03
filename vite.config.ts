import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import unocss from 'unocss/vite'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { callEngine } from './build/callEngine.ts'
import { fewFiles } from './build/chunks.ts'
import { contentPolicy } from './build/contentPolicy.ts'
import { hiddenBars } from './build/hiddenBars.ts'
import { messageTables } from './build/messages.ts'
import { mixedColours } from './build/mixedColours.ts'
import { oldestPhone } from './build/oldestPhone.ts'
import { fontFiles, ownFonts } from './build/ownFonts.ts'
import { pageLoaders } from './build/pages.ts'
import { preloads } from './build/preloads.ts'
import { rpxUnit } from './build/rpx.ts'
import { sandboxServer } from './build/sandbox.ts'
import { tenantSettings } from './build/tenantSettings.ts'
import packageRecord from './package.json' with { type: 'json' }

/** Builds for the stand-in servers. They stay out of dist/, which holds nothing but what users get. */
const sandboxModes = ['sandbox', 'test', 'bench']
const hasSandbox = (command: string, mode: string) => command === 'serve' || sandboxModes.includes(mode)

export default defineConfig(({ command, mode }) => ({
  // The settings are a tenant's, whose servers nobody tries things out on.
  envDir: hasSandbox(command, mode) ? false : undefined,
  define: {
    __APP_VERSION__: JSON.stringify(packageRecord.version),
    __SANDBOX__: String(hasSandbox(command, mode)),
  },
  plugins: [
    vue({ features: { optionsAPI: false } }),
    unocss(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    pageLoaders(),
    messageTables(),
    fontFiles(),
    callEngine(),
    preloads(),
    oldestPhone(),
    contentPolicy(),
    hasSandbox(command, mode) ? sandboxServer() : tenantSettings(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpxUnit(), ownFonts(), mixedColours(), hiddenBars()] } },
  server: { port: Number(process.env.PORT) || 5173, host: '127.0.0.1' },
  preview: { port: 4173, host: '127.0.0.1' },
  build: {
    outDir: sandboxModes.includes(mode) ? `node_modules/.cache/client/${mode}` : 'dist',
    target: 'es2022',
    chunkSizeWarningLimit: 1750,
    reportCompressedSize: false,
    rolldownOptions: {
      checks: { bundlerTimings: false },
      // The start names every file: shorter hashes keep it small.
      output: {
        codeSplitting: fewFiles(),
        chunkFileNames: 'assets/[name]-[hash:7].js',
        assetFileNames: 'assets/[name]-[hash:7][extname]',
      },
      // Being imported does nothing by itself: a module of which nothing is used needn't be loaded.
      treeshake: { moduleSideEffects: [{ test: /\/src\/[^?]*\.ts$/, sideEffects: false }] },
    },
  },
  test: {
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts', 'build/**/*.test.ts'],
    environment: 'happy-dom',
    // A phone far away from the shop: what goes by its clock is wrong.
    env: { TZ: 'America/New_York' },
    server: { deps: { inline: ['vant'] } },
    restoreMocks: true,
    // The first import of a large module graph takes its time on a busy machine.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    unstubGlobals: true,
  },
}))
