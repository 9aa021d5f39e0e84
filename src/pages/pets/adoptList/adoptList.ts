/*
 * Feeds a tabbed list of adoptions and the form in which a user leaves the name and phone for one
 * of them. The request for rows also brings the counts of each kind, so both stay in step. A
 * submitted form goes through `useClaim`, which can look into the list to learn whether the
 * adoption went on, and the list then starts again. Counts and form are tied to the user and
 * forgotten with them.
 */
import { reactive, ref, shallowRef, toRefs } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import type { Values } from '@rules/signature'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askListPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import type { Recipient } from '@/common/rewards/recipient'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnList } from '@/common/useOwnList'
import { forgetWithUser } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

interface AdoptionRow {
  itemid: Code
  thumb: string
  name: string
  /** 0 while it runs */
  status: Code
  schedule: string
  user_charm: Code
  sort: Code
  adopt_status: Code
  finish_time: string
}

/** What became of the user's wish to adopt. */
const results = [
  '未获得领养资格，请继续努力~',
  '恭喜您已获得领养资格！',
  '已领养~青鹭鸟将会与您联系，请耐心等待',
]
/**
 * The status is the index of the text, as a number or a numeric string: "1" picks the second. A
 * status past the end, such as 3, gets the text for a lapsed right.
 */
export const resultOf = ({ adopt_status }: AdoptionRow) =>
  results[Number(adopt_status)] ?? '超期未填写个人信息，您的领养资格已被取消~'

export function useAdoptList() {
  useLoginOnce()

  const tab = ref(0)
  /** how many there are of each kind, once it is known */
  const counts = shallowRef<Code[]>()
  forgetWithUser(counts, () => ({ value: undefined }))
  async function askRows(page: number): Promise<AdoptionRow[] | undefined> {
    const request = { ...signed('username'), type: 'adopt', page, status: tab.value, version: 3 }
    const found = await askListPart<{ counts?: UnreadList<Code>; list?: UnreadList<AdoptionRow> }>(
      'promotionanimal/record',
      request,
      { byData: true },
    )
    if (found?.counts) counts.value = readList(found.counts)
    // A missing answer is passed on as undefined, so that it is not taken for an empty list.
    return found && readList(found.list)
  }
  const list = useOwnList<AdoptionRow>(askRows)
  onShow(list.refresh)
  function choose(index: number): void {
    // Set before the restart, because `askRows` reads the tab when it builds its request.
    tab.value = index
    void list.restart()
  }

  const form = reactive({
    row: undefined as AdoptionRow | undefined,
    recipient: undefined as Recipient | undefined,
  })
  const closed = () => ({ row: undefined, recipient: undefined })
  forgetWithUser(form, closed)
  const { isBusy, once } = useBusy()
  const claim = useClaim<Values>({
    subject: ({ aid }) => `adoption ${aid}`,
    send: (contact) => {
      const request = { ...signed('username', 'auth'), ...contact, type: 1 }
      return askService<object>('promotionanimal/adoptorder', request)
    },
    /** the adoption goes on once somebody can be called; further pages don't tell that */
    async isDone({ aid }) {
      // Ids are compared as text, since a code may be a number or a string. This look also renews
      // `counts`.
      const row = (await askRows(1))?.find(({ itemid }) => String(itemid) === String(aid))
      return row && isCode(row.adopt_status, 2)
    },
  })
  const submit = once(async ({ name, phone }: Recipient) => {
    const end = await claim({ aid: form.row!.itemid, mobile: phone, truename: name })
    // An undefined end keeps the form as it was filled in; any other end empties it, and only a
    // truthy one reports success. The list starts again in all these cases.
    if (end !== undefined) Object.assign(form, closed())
    if (end) showToast('提交成功', 'success')
    return list.restart()
  })

  return { tab, counts, list, choose, ...toRefs(form), isBusy, submit }
}
