import { imageUrl, secured, settings } from '@/core/servers/settings'
import type { CourseDetail } from '../api'

/** What the messenger's menu shares of a course: a link that opens it anywhere. */
export function courseCard(id: string, { shareTitle, shareCopywriting, shareImageUrl, courseTitle, teacherName }: CourseDetail) {
  const site = location.protocol.startsWith('http') ? location.origin : settings.sites[0]
  const now = Math.floor(Date.now() / 1000) * 1000
  return {
    title: shareTitle || 'Velmora商学院',
    content: shareCopywriting || `${courseTitle}-${teacherName || 'Velmo'}`,
    href: `${site}/courseView?id=${encodeURIComponent(id)}&dateTime=${now}`,
    thumbs: [secured(shareImageUrl) || imageUrl('vlIcon/logo.png')],
  }
}
