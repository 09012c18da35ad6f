import { imageUrl } from '@/core/servers/settings'

// The image server's address differs between installations, so no style sheet can name it. Words don't wait for the font.
document.fonts.add(new FontFace('zt119', `url("${imageUrl('newIcon/fonts/zt119.ttf')}")`, { display: 'swap' }))
