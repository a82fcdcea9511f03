import { computed, reactive, ref, shallowRef, toRefs } from 'vue'
import { useDraft } from '@/components/use/useDraft'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  getPostCate,
  getTopic,
  inBackground,
  listOf,
  newTopic,
  publishPost,
  type Params,
  type PostCategory,
  type TopicRecord,
  type NewPost,
} from '@/utils/api'
import { identity } from './behaviour'

export interface PostForm {
  title: string
  content: string
  pictures: string[]
  video: string
  poster: string
  category?: string | null
  topic: string
  /** In the order of choosing. */
  goods: string[]
}

const emptyForm = (): PostForm => ({
  title: '',
  content: '',
  pictures: [],
  video: '',
  poster: '',
  category: null,
  topic: '',
  goods: [],
})

/** What a post still lacks, in the order in which the user is told. */
export function missing({ title, content, pictures, video, poster }: PostForm, isVideo: boolean): string {
  if (!title) return '请输入标题'
  if (!content) return '请输入正文信息'
  if (!isVideo) return pictures.length ? '' : '请上传图片'
  if (!video) return '请上传视频'
  return poster ? '' : '请上传视频封面'
}

/** The post as the service takes it; what wasn't chosen stays out. */
export function postBody(form: PostForm, isVideo: boolean, cuid?: string, topicId?: string): NewPost {
  const { title, content, pictures, video, poster, category, goods } = form
  return {
    title,
    content,
    cuid,
    top: 0,
    status: 1,
    goodsIds: goods,
    imgs: isVideo ? [poster] : pictures,
    ...(isVideo && { video: [video] }),
    ...(category && { categoryIds: [category] }),
    ...(topicId && { topicIds: [topicId] }),
  }
}

/** A post that is being written, and the lists that it chooses from. */
export function usePublishing(isVideo: boolean, categoriesAsked: Params = {}) {
  const form = reactive(emptyForm())
  useDraft({ ...toRefs(form) })

  const categories = shallowRef<PostCategory[]>()
  const categoriesFailed = ref(false)
  async function readCategories() {
    categoriesFailed.value = false
    const reply = await inBackground(() => getPostCate(categoriesAsked))
    if (reply) categories.value = listOf(reply.data)
    else categoriesFailed.value = true
  }

  const topics = shallowRef<TopicRecord[]>([])
  async function readTopics() {
    const reply = await inBackground(() => getTopic())
    if (reply) topics.value = listOf(reply.data).filter(({ topicName }) => topicName)
    return Boolean(reply)
  }

  /** Nothing more is suggested once one of them is chosen. */
  const suggestions = computed(() =>
    form.topic && !topics.value.some(({ topicName }) => topicName === form.topic)
      ? topics.value.filter(({ topicName }) => topicName.includes(form.topic))
      : [],
  )

  /** The id of the topic that the user has typed, which may be a new one. */
  async function topicId(cuid?: string): Promise<string | undefined> {
    const topicName = form.topic
    const known = () => topics.value.find((topic) => topic.topicName === topicName)?.id
    // It may be there by now: an answer got lost, or somebody else has made it.
    if (!known()) await readTopics()
    if (known()) return known()
    const { data } = await newTopic({ cuid, topicName, status: 1, recommend: 1 })
    // Another try finds it.
    if (data?.id) topics.value = [...topics.value, { ...data, topicName }]
    else await readTopics()
    return known()
  }

  /** Gives whether the post is out. */
  async function publish(): Promise<boolean> {
    const lack = missing(form, isVideo)
    if (lack) {
      showToast(lack)
      return false
    }
    const cuid = (await identity())?.cuid
    const topic = form.topic ? await attempt(topicId(cuid)) : undefined
    if (form.topic && !topic) return false
    if (!(await attempt(publishPost(postBody(form, isVideo, cuid, topic))))) return false
    // As a part of another page the form outlives the post.
    Object.assign(form, emptyForm())
    return true
  }

  return { form, categories, categoriesFailed, readCategories, readTopics, suggestions, publish }
}
