/*
 * Sends a question to customer service, or a report when the page was opened with a `type`.
 * `textsave` runs its checks in a fixed order and stops at the first that fails, so the user is
 * told of one thing at a time. What passes goes to `publish`, for which `send` builds the request
 * and `look` reads the questions already listed. The page is left only after a success.
 */
import { computed, reactive, toRefs, watch } from 'vue'
import { protectText } from '@rules/signature'
import { askList } from '@/common/askService'
import { forbiddenText, valle } from '@/common/converter'
import { askCustomerService } from '@/common/help/customerService'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { refusedContent, usePublish } from '@/common/usePublish'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

interface Complaint {
  content: string
  typeid: string | number
  /** the addresses of its pictures */
  img: string
  /** the post that is reported */
  qid: string
}
interface Listed {
  itemid: string
  content: string
}

interface QuestionType {
  typeid: string | number
  typename: string
}

/** the type for posts that somebody reports */
const reportType = '495'

export function useAskadd() {
  const { query } = usePage()
  const isQzxz = Boolean(query.type)

  const state = reactive({
    /** the chosen one, or 0 */
    typeid: 0 as string | number,
    content: '',
    /** the addresses of the pictures */
    img: [] as string[],
  })
  const list = useFreshAnswer(() =>
    askList<QuestionType>('ask/type', {}, { loading: '加载中', byData: true }),
  )
  // The service may give the id as a number or a string, so both sides are compared as strings.
  const types = computed(() =>
    (list.answer.value ?? []).filter(({ typeid }) => !isQzxz || String(typeid) === reportType),
  )
  // A report has just one type to choose, so it is chosen as soon as the types arrive.
  watch(types, ([first]) => {
    if (isQzxz && first) state.typeid = first.typeid
  })
  const { isBusy, once } = useBusy()

  const { check, refuse, publish, follow, leave } = usePublish<Complaint>({
    name: query.itemid,
    send({ content, typeid, img, qid }, options) {
      // The text is converted only here, so the checks and the length limit see it as it was
      // typed.
      const text = protectText(content)
      const values = { typeid, title: text, content: text, img }
      const report = { ...values, mid: '18', qid }
      return askCustomerService('ask/add', isQzxz ? report : values, options)
    },
    words: { cancel: '取消', confirm: '我知道了' },
    async look() {
      const options = { refusal: false } as const
      const { ok, data } = await askCustomerService<Listed[]>('ask/list', { page: 1 }, options)
      // Undefined says that the list could not be read, which differs from an empty list, where
      // the question is not found.
      if (!ok) return undefined
      return readList(data).map(({ itemid, content }) => ({ itemid, text: content }))
    },
  })

  // The words go into the title and the text stays empty.
  const demand = (title: string) => follow(() => tell('', { title }), title)

  /** Sends the question or the report. */
  async function textsave(): Promise<void> {
    // One copy serves all checks and the request, even if the user types on during the waits.
    const { content } = state
    if (!content.replaceAll(' ', '')) return tell('请填写完整信息！')
    if (!(await check({ content }))) return
    if (valle(content)) return refuse({ message: forbiddenText })
    // they may have got lost on their way
    if (!types.value.length) await list.load()
    // `Number` covers both forms of an id: 0 asks for a choice, while 490 and "491" pass.
    if (!Number(state.typeid)) return demand('请选择类型！')
    // Spaces and line breaks count towards the ten characters.
    if (content.length < 10) return demand('内容不能少于10个字！')
    const { typeid, img } = state
    const message = await publish({
      content,
      typeid,
      img: img.join(','),
      qid: query.itemid ?? '',
    })
    if (message) await leave(message, { confirm: '我知道了' })
  }

  return {
    ...toRefs(state),
    types,
    list,
    isBusy,
    textsave: once(textsave),
    // Each upload replaces the whole list, so `imgList` has to hold all the pictures.
    uploadSucesss: ({ imgList }: { imgList: string[] }) => (state.img = imgList),
    uploadError: () => tell('图片上传失败'),
    imgDetection: () => tell(refusedContent),
  }
}
