import { defineStore } from 'pinia'
import type { MaterialRecord } from './api'

/** The material that the upload form is opened for; without one it begins a new one. */
export const useEditedMaterial = defineStore('editedMaterial', {
  state: () => ({ material: undefined as MaterialRecord | undefined }),
})
