const settled = (picture: HTMLImageElement) =>
  picture.complete ||
  new Promise((resolve) => {
    picture.addEventListener('load', resolve, { once: true })
    picture.addEventListener('error', resolve, { once: true })
  })

/** The drawing knows no `::first-letter`: it would set the small sign of a price as large as its digits, and too low. */
function setSignApart(price: Element) {
  const amount = price.firstChild
  if (!(amount?.nodeType === Node.TEXT_NODE && amount.nodeValue)) return
  const sign = price.ownerDocument.createElement('span')
  // phones that enlarge letters would enlarge it a second time
  sign.style.fontSize = `calc(${getComputedStyle(price, '::first-letter').fontSize} / var(--letters, 1))`
  sign.textContent = amount.nodeValue[0]!
  amount.nodeValue = amount.nodeValue.slice(1)
  price.prepend(sign)
}

/**
 * Makes a picture of an element, as data address (PNG), so many pixels wide. It waits for the element's pictures, which
 * need `crossorigin="anonymous"`. Corners are filled: messengers show transparent ones black.
 */
export async function capture(element: HTMLElement, width = 1080): Promise<string> {
  const patience = new Promise((resolve) => setTimeout(resolve, 10_000))
  const pictures = Promise.all([...element.querySelectorAll('img')].map(settled))
  const [{ default: html2canvas }] = await Promise.all([import('html2canvas-pro'), Promise.race([pictures, patience])])

  const canvas = await html2canvas(element, {
    scale: width / element.offsetWidth,
    useCORS: true,
    backgroundColor: null,
    logging: false,
    // everything else on the screen would only take time
    ignoreElements: (other) => !document.head.contains(other) && !other.contains(element) && !element.contains(other),
    onclone(_document, clone) {
      clone.style.borderRadius = '0'
      clone.querySelectorAll('.price').forEach(setSignApart)
      // in its own size, however small the screen shows it
      for (let outer = clone.parentElement; outer; outer = outer.parentElement) outer.style.transform = 'none'
    },
  })
  return canvas.toDataURL('image/png')
}
