export const executablePath: string | undefined
export const launchOptions: { executablePath?: string; args: string[] }
