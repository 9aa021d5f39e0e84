import { shallowReactive } from 'vue'
import { topPage } from './pages'

interface Modal {
  title: string
  content: string
  /** no text: the dialog has the confirming button alone */
  cancel: string
  confirm: string
  /** of the confirming button's text */
  confirmColor?: string
  answer: (confirmed?: boolean) => void
}

interface Toast {
  text: string
  icon?: 'success' | 'error'
}

/** What lies over the app right now; `DialogHost` draws it. */
export const dialogs = shallowReactive({
  modals: [] as Modal[],
  toast: undefined as Toast | undefined,
  /** the running loading indicators; the last one of the page on screen shows */
  loadings: [] as { text: string; pageId?: string }[],
})

/** Asks with two buttons; true when the user confirms, and nothing when the back key has closed it. */
export function ask(
  content: string,
  {
    title = '提示',
    cancel = '取消',
    confirm = '确定',
    confirmColor,
  }: Partial<Omit<Modal, 'content' | 'answer'>> = {},
): Promise<boolean | undefined> {
  return new Promise((resolve) => {
    const modal: Modal = {
      title,
      content,
      cancel,
      confirm,
      confirmColor,
      answer(confirmed) {
        dialogs.modals = dialogs.modals.filter((other) => other !== modal)
        resolve(confirmed)
      },
    }
    dialogs.modals = [...dialogs.modals, modal]
  })
}

/** Says something with one button, and ends when the user has closed it. */
export async function tell(
  content: string,
  { title = '提示', confirm = '确定' } = {},
): Promise<void> {
  await ask(content, { title, cancel: '', confirm })
}

let toastTimer: ReturnType<typeof setTimeout>

/** Says something in passing; a long text stays longer. */
export function showToast(text: string, icon?: Toast['icon']): void {
  clearTimeout(toastTimer)
  dialogs.toast = { text, icon }
  toastTimer = setTimeout(() => (dialogs.toast = undefined), text.length > 16 ? 3000 : 2000)
}

/**
 * Shows a loading indicator over the page on screen, and over no other, and returns the function
 * that ends it; it ends no other.
 */
export function showLoading(text = '加载中'): () => void {
  const loading = { text, pageId: topPage.value?.id }
  dialogs.loadings = [...dialogs.loadings, loading]
  return () => {
    dialogs.loadings = dialogs.loadings.filter((other) => other !== loading)
  }
}
