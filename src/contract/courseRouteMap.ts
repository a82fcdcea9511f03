/** Names of the operations of exams, on the road `course`, that no call stands for. */
export const courseRouteMap = {
  phpGetUserActionList: 'article.getUserActionList',
  getApiExercisesList: 'education.exercises_getApiExercisesList',
  getExamList: 'education.exam_getExamList',
  getGatherInfo: 'education.gather_gatherInfo',
} as const
