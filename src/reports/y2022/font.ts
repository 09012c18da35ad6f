import { inFolder } from './folder'

// Each of these weighs megabytes, which slow or dear networks need for the pictures. Words never wait for them.
const { connection } = navigator as { connection?: { saveData?: boolean; effectiveType?: string } }
if (!connection?.saveData && (connection?.effectiveType ?? '4g') === '4g')
  for (const [name, file] of Object.entries({ alzt: '105-Heavy', alzt1: '55-Regular', alzt2: '85-Bold' }))
    document.fonts.add(new FontFace(name, `url("${inFolder(`AlibabaPuHuiTi-2-${file}.otf`)}")`, { display: 'swap', weight: '100 900' }))
