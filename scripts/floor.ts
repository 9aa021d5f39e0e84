import { mkdirSync, writeFileSync } from 'node:fs'
import vue from '@vitejs/plugin-vue'
import { build } from 'vite'

const folder = 'build/floor-source'
const pages = 218

/** About as many words, fields and buttons as the login page, with which it is compared. */
const screen = (number: number) => `<template>
  <h1 id="page${number}">授权登录 ${number}</h1>
  <button @click="$emit('move', ${(number + 1) % pages})">手机登录</button>
  <button>账号登录</button>
  <p><input placeholder="请输入手机号"></p>
  <p><input placeholder="验证码"><button>获取验证码</button></p>
  <p><button>登录</button></p>
  <p>新用户通过手机号验证自动注册</p>
  <p><button>已阅读并同意</button><a href="#">《用户服务协议》</a>和<a href="#">《隐私政策》</a></p>
  <h2>第三方授权登录：</h2>
  <p>请阅读且勾选同意服务协议</p>
</template>`

const main = `import { createApp, h, shallowRef } from 'vue'
const files = import.meta.glob('./pages/*.vue')
const screen = shallowRef()
async function move(number) {
  screen.value = (await files['./pages/page' + number + '.vue']()).default
}
createApp({ render: () => screen.value && h(screen.value, { onMove: move }) }).mount('#app')
move(0)`

/**
 * Builds the floor under all figures: a bare Vue app with as many lazy pages as ours, without
 * styles, pictures, logic or a way back.
 */
export async function buildFloor(): Promise<void> {
  mkdirSync(`${folder}/pages`, { recursive: true })
  for (let number = 0; number < pages; number++) {
    writeFileSync(`${folder}/pages/page${number}.vue`, screen(number))
  }
  writeFileSync(`${folder}/main.js`, main)
  writeFileSync(
    `${folder}/index.html`,
    '<!doctype html><div id="app"></div><script type="module" src="/main.js"></script>',
  )
  await build({
    configFile: false,
    root: folder,
    logLevel: 'warn',
    plugins: [vue()],
    build: { outDir: '../floor', emptyOutDir: true },
  })
}
