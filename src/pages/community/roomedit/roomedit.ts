import { computed, reactive, ref, watch } from 'vue'
import { isNickname } from '@rules/account'
import { isCode } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService, notDone, showRefusal } from '@/common/askService'
import type { HomePage, PersonInfo } from '@/common/community/homePage'
import { forbiddenText, valle } from '@/common/converter'
import { checkPicture, pickPictures, sendPicture } from '@/common/pictures'
import { useBusy } from '@/common/useBusy'
import { useFollow } from '@/common/useFollow'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showLoading, showToast, tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { cropPicture } from '@/platform/photos'

/** The width of a text: a Chinese character counts two, a letter or digit one. */
export function GetCharLength(text: string): number {
  return [...Array(text.length).keys()].reduce(
    (sum, place) => sum + (text.charCodeAt(place) > 255 ? 2 : 1),
    0,
  )
}

export const longestName = 20

function profileOf(found?: PersonInfo) {
  const { avatarurl = '', background = '', nickname = '', gender, birthday = '' } = found ?? {}
  return { avatarurl, background, nickname, gender: Number(gender) || 0, birthday }
}
type Profile = ReturnType<typeof profileOf>

/** The profile that the community sees. Each change goes out at once, with all the rest of it. */
export function useRoomedit() {
  useLoginOnce(back)
  /** as the service has it; nothing is sent before it came */
  const {
    answer: stored,
    hasFailed,
    refusal,
    load,
  } = useOwnAnswer(async () => {
    const { username } = user.value!
    const values = { ...signed('app'), cusername: username, username }
    const options = { refusal: {}, loading: '加载中' }
    return (await askPart<HomePage>('homepage/show', values, options))?.info
  })
  const dateFlag = computed(() => Boolean(stored.value?.birthday))

  /** what the page shows and sends */
  const info = reactive(profileOf(stored.value))
  // what the user has changed here stays when the profile comes again
  watch(
    stored,
    (now, before) => {
      const known = profileOf(before)
      const isChanged = ([name, value]: [string, unknown]) => value !== known[name as keyof Profile]
      const changed = now && before ? Object.entries(info).filter(isChanged) : []
      Object.assign(info, profileOf(now), Object.fromEntries(changed))
    },
    { flush: 'sync' },
  )

  const { isBusy, once } = useBusy()
  const { follow } = useFollow()
  const say = (text: string) => follow(() => tell(text), text)

  /** Sends the whole profile; a name that was refused goes back to what the service has. */
  async function retj(): Promise<boolean> {
    if (!stored.value) return false
    if (valle(info.nickname)) {
      info.nickname = stored.value.nickname
      await tell(forbiddenText, { confirm: '我知道了' })
      return false
    }
    if (!info.nickname.replaceAll(' ', '')) {
      await tell('请输入您的新昵称')
      return false
    }
    const { signature = '' } = stored.value
    const reply = await askService(
      'homepage/edit',
      // a signature from elsewhere may hold what no request can
      { ...signed('username'), ...info, signature: valle(signature) ? '' : signature },
      { refusal: false, loading: '加载中', anywhere: true },
    )
    const { ok, isLost } = reply
    const message = reply.message || (isLost ? '没有收到回复，请再试一次' : notDone)
    if (ok) stored.value = { ...stored.value, ...info }
    else if (!isLost) info.nickname = stored.value.nickname
    if (!ok) await follow(() => showRefusal({ ...reply, message }), message)
    else if (reply.message) await say(message)
    return ok
  }

  /** Picks a picture, has it looked at, and saves the profile with it. */
  async function change(part: 'avatarurl' | 'background'): Promise<void> {
    if (!stored.value) return
    const [picked] = await pickPictures(1)
    if (!picked) return
    const picture = part === 'avatarurl' ? await cropPicture(picked, 400) : picked
    if (!picture) return
    const owner = user.value?.username
    const endLoading = showLoading('上传中……')
    const { saveto, message = '图片上传失败' } = await sendPicture(picture)
    const verdict = saveto && (await checkPicture(saveto))
    endLoading()
    if (!saveto) return say(message)
    if (!verdict) return say(notDone)
    if (!isCode(verdict.errcode, 0)) return say(verdict.errmsg)
    if (user.value?.username !== owner) return
    info[part] = saveto
    await retj()
  }
  const chooseImg = once(() => change('avatarurl'))
  /** Changes the background. */
  const cbg = once(() => change('background'))

  const signbox = ref(false)
  const rename = ref('')
  const sum = computed(() => GetCharLength(rename.value))

  function openName(): void {
    rename.value ||= info.nickname
    signbox.value = true
  }

  /** Takes over the typed name. */
  const reto = once(async () => {
    const name = rename.value
    if (sum.value > longestName) return
    if (!name.replaceAll(' ', '')) return void (await ask('请输入您的新昵称'))
    if (!isNickname(name)) {
      return showToast('昵称只支持汉字、英文和数字')
    }
    info.nickname = name
    signbox.value = false
    // a name that was refused is there to be changed
    if (await retj()) rename.value = ''
  })

  return {
    info,
    stored,
    hasFailed,
    refusal,
    load,
    dateFlag,
    isBusy,
    save: once(retj),
    chooseImg,
    cbg,
    signbox,
    rename,
    sum,
    openName,
    reto,
  }
}
