// Runs in the page before the app: the phone around it.
export {}
