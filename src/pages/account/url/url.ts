import { useWebPage } from '@/common/useWebPage'

/** Any web page, for everybody. Its title stands in the bar unless one was given. */
export function useUrl() {
  const { urlid, title, setTitleBar } = useWebPage()
  if (title) setTitleBar({ title })

  function updateTitle(loaded: string): void {
    if (!title) setTitleBar({ title: loaded })
  }

  return { urlid, updateTitle }
}
