/*
 * Sets up the form for book pickups paid in cash and loads a notice beside it. The form gets the
 * book bands, its checks and its callbacks; once booked, the id goes to the report and the next
 * page learns the kind from success. The notice is asked for without waiting, so the form is there
 * before it.
 */
import { shallowRef } from 'vue'
import { bookBands, bookWeight } from '@rules/weights'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { bookRegion, needsBookRegion } from '@/common/books/bookForm'
import { outsideId } from '@/common/pickup/campaign'
import {
  check,
  needsAddress,
  needsDay,
  needsShortNote,
  needsWindow,
} from '@/common/pickup/formChecks'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useMedalHint } from '@/common/pickup/useMedalHint'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { globalState } from '@/common/state'
import { addressBelow, settings } from '@/platform/settings'

interface News {
  /** "true": there is some */
  book_gonggao?: string
  book_message?: string
  book_gonggaourl?: string
}

/** A pickup of books for cash. */
export function useBookyuyue() {
  /** news about the collection of books, with the page that tells more */
  const notice = shallowRef<{ text: string; url: string }>()
  void askPart<News>('gonggao/', { code: globalState.code, version: 2 }).then((news) => {
    const { book_gonggao, book_message: text = '', book_gonggaourl } = news ?? {}
    // An empty address falls back to the announcement page too, which ?? wouldn't do.
    const url = book_gonggaourl || addressBelow('h5Base', '/announce/show-37.html')
    // The flag is text: 'false' would be truthy, hence the comparison.
    if (book_gonggao === 'true') notice.value = { text, url }
  })
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,book_browse,book_browse_unique',
  )

  const form = usePickupForm({
    region: bookRegion,
    bands: bookBands.map((band) => ({ ...band, pieces: bookWeight(band) })),
    checks: [
      needsDay,
      check(({ xy }) => !xy, '请勾选协议'),
      needsAddress(`请检查信息是否填写完整，如有疑问，请联系客服 ${settings.servicePhone}`),
      needsBookRegion,
      needsWindow,
      needsShortNote,
    ],
    // A function, so channelId and outsideId are read at the call, not when the page opens;
    // useBookqr empties channelId afterwards.
    order: () => ({
      version: 5,
      type: 'book',
      fixed_type: 'fixed_fufei',
      formid: '',
      channel: globalState.channelId,
      outuid: outsideId(),
      credit_double_coupon: '',
      brandexpress: undefined,
    }),
    onBooked: (id) => pointReport('book_order,book_finish', id),
    successPage: '/pages/bookqr/bookqr',
    success: () => ({ yyType: 'fixed_fufei' }),
    gifts: false,
    waitsAfterRefusal: true,
  })
  // Bands count from 1, and 0 means none chosen; this presets the first, 5-30本.
  form.scaleflag = 1

  return { form, notice, ...useAntForest(), ...useMedalHint() }
}
