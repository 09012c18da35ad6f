/** Stands in for a screen that isn't built yet; `npm run routes` counts them. */
export const notBuilt = () => import('./NotBuilt.vue')
