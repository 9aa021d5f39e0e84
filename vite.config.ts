import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { VantResolver } from 'unplugin-vue-components/resolvers'
import components from 'unplugin-vue-components/vite'
import icons from 'unplugin-icons/vite'
import iconsResolver from 'unplugin-icons/resolver'
import { normalizePath } from 'vite'
import { defineConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import { frame } from './scripts/frame.ts'
import { rpxInStyles, rpxInTemplates } from './scripts/rpx.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  resolve: { alias: { '@rules': folder('rules'), '@': folder('src') } },
  define: { __APP_VERSION__: JSON.stringify(manifest.version) },
  plugins: [
    vue({
      template: { compilerOptions: { nodeTransforms: [rpxInTemplates] } },
      // the same marks of scoped styles in the frame and in the app
      features: { componentIdGenerator: 'filepath' },
    }),
    frame,
    // a component, a Vant widget or an icon is found by its tag
    components({
      dirs: ['src/components', 'src/platform'],
      resolvers: [VantResolver(), iconsResolver()],
      dts: 'build/components.d.ts',
      // the path of this folder may hold an apostrophe, which would end the text that it is written in
      importPathTransform: (path) => path.replace(normalizePath(folder('src')), '@'),
    }),
    icons({ compiler: 'vue3', scale: 1 }),
  ],
  css: { postcss: { plugins: [rpxInStyles()] } },
  build: {
    emptyOutDir: true,
    target: ['chrome92', 'safari16.4'],
    // in kilobytes: what draws in three dimensions is larger than all else, and comes on its own
    chunkSizeWarningLimit: 800,
    // a busy machine takes its time
    rolldownOptions: { checks: { bundlerTimings: false } },
  },
})
