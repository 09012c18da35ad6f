import type { Component } from 'vue'
import Basket from '~icons/tabler/basket'
import Book from '~icons/tabler/book-2'
import Calendar from '~icons/tabler/calendar-event'
import ChartBar from '~icons/tabler/chart-bar'
import Clipboard from '~icons/tabler/clipboard-list'
import Gift from '~icons/tabler/gift'
import Headset from '~icons/tabler/headset'
import Lifebuoy from '~icons/tabler/lifebuoy'
import Map from '~icons/tabler/map-search'
import Message from '~icons/tabler/message-dots'
import Photo from '~icons/tabler/photo'
import PhotoCheck from '~icons/tabler/photo-check'
import Refund from '~icons/tabler/receipt-refund'
import School from '~icons/tabler/school'
import Settings from '~icons/tabler/settings'
import Speaker from '~icons/tabler/speakerphone'
import Star from '~icons/tabler/star'
import Truck from '~icons/tabler/truck-delivery'
import UserCog from '~icons/tabler/user-cog'
import Users from '~icons/tabler/users'
import type { Service } from './services'

export const icons: Record<Service, Component> = {
  我的公告: Speaker, 公告管理: Speaker, 商品管理: Basket, 我的Velstar: Star, 退款管理: Refund, 售后管理: Headset, 查单地址: Map, 我的团队: Users, 我的考核: ChartBar,
  子账号管理: UserCog, 物流申请: Truck, 素材库: Photo, 顾客订单: Clipboard, 帮助记录: Lifebuoy, 活动日历: Calendar, 消息中心: Message,
  活动中心: Gift, 设置: Settings, Velmo学院: School, Velmo期刊: Book, 素材审核: PhotoCheck,
}
