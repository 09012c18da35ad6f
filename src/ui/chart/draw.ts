import {
  BarController, BarElement, Chart, Filler, LinearScale, LineController, LineElement, PointElement, RadarController, RadialLinearScale,
  type CartesianScaleOptions, type ChartConfiguration, type Plugin, type Scale,
} from 'chart.js'
import type { Plot } from './plot'

Chart.register(BarController, BarElement, Filler, LinearScale, LineController, LineElement, PointElement, RadarController, RadialLinearScale)

const css = (name: string) => getComputedStyle(document.documentElement).getPropertyValue(name).trim()

/** Phones enlarge all texts but those on a canvas. */
const enlarged = (px: number) => px * (Number(css('--letters')) || 1)
/** Above the plot, for what is told about a touched row. */
const roomAbove = () => enlarged(38)

export interface Drawing {
  /** brings the rows from this place on into sight; places lie between rows, too */
  moveTo(first: number): void
  /** marks the row at this distance from the left edge */
  touch(x: number): void
  end(): void
}

/**
 * Draws on a canvas. `marked` hears which row is marked and how far from the left it stands; nothing once it is out of
 * sight.
 */
export function draw(canvas: HTMLCanvasElement, plot: Plot, marked: (row?: { index: number; x: number }) => void): Drawing {
  let first = 0
  let touched = -1

  Chart.defaults.font = { family: getComputedStyle(document.body).fontFamily, size: enlarged(12) }
  Chart.defaults.color = css('--ink-2')

  const follow: Plugin = {
    id: 'follow',
    afterUpdate({ scales: { x } }) {
      const isInSight = x && touched >= x.min - 0.01 && touched <= x.max + 0.01
      marked(isInSight ? { index: touched, x: x.getPixelForValue(touched) } : undefined)
    },
    beforeDatasetsDraw({ ctx, chartArea, scales: { x } }) {
      if (plot.kind !== 'line' || !x || touched < x.min || touched > x.max) return
      const at = x.getPixelForValue(touched)
      ctx.save()
      ctx.strokeStyle = css('--rim')
      ctx.beginPath()
      ctx.moveTo(at, chartArea.top)
      ctx.lineTo(at, chartArea.bottom)
      ctx.stroke()
      ctx.restore()
    },
  }
  const isTouched = ({ dataIndex }: { dataIndex: number }) => dataIndex === touched
  const chart = new Chart(canvas, plot.kind === 'radar' ? radar(plot) : rows(plot, isTouched, follow))

  return {
    moveTo(place) {
      first = place
      Object.assign(chart.options.scales!.x!, window(plot, first))
      chart.update('none')
    },
    touch(x) {
      if (!chart.scales.x) return
      touched = Math.min(plot.labels.length - 1, Math.max(0, Math.round(chart.scales.x.getValueForPixel(x) ?? 0)))
      chart.update('none')
    },
    end: () => chart.destroy(),
  }
}

/** What is in sight: bars stand half a step from the edges, a line reaches them. */
function window({ kind, labels, shown = labels.length }: Plot, first: number) {
  const edge = kind === 'bar' || labels.length < 2 ? 0.5 : 0
  return { min: first - edge, max: first + Math.min(shown, labels.length) - 1 + edge }
}

function rows(plot: Plot, isTouched: (row: { dataIndex: number }) => boolean, follow: Plugin): ChartConfiguration {
  const { kind, labels, series, shown = labels.length, top, ticks = 5, bridged = false, axisText = String } = plot
  const isBar = kind === 'bar'
  // of whole things there are no parts: the steps between 0 and 1 would all read 1
  const isCounted = series.every(({ values }) => values.every((value) => Number.isInteger(value ?? 0)))
  const textOf = (index: number) => (isBar ? labels[index]?.slice(0, 3) : labels[index]) ?? ''
  const widest = Math.max(...labels.map((_, i) => textOf(i).length), 1)

  /** Labels at even steps, so that they don't change while the rows move by. */
  function placeLabels(scale: Scale) {
    const step = Math.ceil((Math.min(shown, labels.length) * (isBar ? enlarged(17) : enlarged(widest * 7) + 26)) / Math.max(scale.chart.width - 40, 1))
    scale.ticks = labels.map((_, value) => ({ value })).filter(({ value }) => value % step === 0 && value >= scale.min && value <= scale.max)
    // the outer ones keep within the plot only where they stand at its ends
    const isWhole = !isBar && shown >= labels.length && (labels.length - 1) % step === 0
    ;(scale as Scale<CartesianScaleOptions>).options.ticks.align = isWhole ? 'inner' : 'center'
  }
  return {
    type: isBar ? 'bar' : 'line',
    plugins: [follow],
    data: {
      datasets: series.map(({ values, color = css(isBar ? '--board' : '--red') }) => ({
        data: values.map((value, x) => ({ x, y: value ?? NaN })),
        backgroundColor: (at: { dataIndex: number }) => (isBar && isTouched(at) ? css('--red') : isBar ? color : fade(color)),
        ...(isBar
          ? { borderRadius: { topLeft: 2, topRight: 2 }, barPercentage: 0.62, categoryPercentage: 1, maxBarThickness: 48 }
          : {
            borderColor: color, borderWidth: 2, fill: series.length === 1, spanGaps: bridged, clip: 6,
            pointBackgroundColor: color, pointBorderColor: '#fff',
            pointBorderWidth: (at: { dataIndex: number }) => (isTouched(at) ? 2 : 0),
            pointRadius: (at: { dataIndex: number }) => (isTouched(at) ? 5 : shown > 62 ? 0 : 2),
          }),
      })),
    },
    options: {
      animation: false, maintainAspectRatio: false, events: [], parsing: false,
      layout: { padding: { top: roomAbove(), right: 3 } },
      scales: {
        x: {
          type: 'linear', offset: false, ...window(plot, 0), afterBuildTicks: placeLabels,
          border: { color: css('--rim') },
          grid: { offset: false, drawOnChartArea: false, drawTicks: isBar, tickLength: 3 },
          ticks: {
            autoSkip: false, includeBounds: false, padding: isBar ? 2 : 5,
            minRotation: isBar ? 60 : 0, maxRotation: isBar ? 60 : 0, callback: (value) => textOf(Number(value)),
          },
        },
        y: {
          // all rows count, so that the axis stands still while they move by
          beginAtZero: true, max: top, suggestedMax: Math.max(...series.flatMap(({ values }) => values.map((value) => value ?? 0))),
          border: { display: isBar, color: css('--rim') }, grid: { color: css('--line'), drawTicks: false },
          ticks: { maxTicksLimit: ticks + 1, ...(isCounted && { precision: 0 }), padding: 6, callback: (value) => axisText(Number(value)) },
        },
      },
    },
  }
}

/** The colour of a line fades below it. */
function fade(color: string) {
  const gradient = document.createElement('canvas').getContext('2d')!.createLinearGradient(0, roomAbove(), 0, enlarged(170))
  gradient.addColorStop(0, `${color}2e`)
  gradient.addColorStop(1, `${color}00`)
  return gradient
}

/** Shares of a whole, one spoke each, from 0 to 100; two spokes would lie on one line, so there are always three. */
function radar({ labels, series }: Plot): ChartConfiguration<'radar'> {
  const across = (alpha: string) => ({ chart: { ctx, width } }: { chart: Chart }) => {
    const gradient = ctx.createLinearGradient(width / 4, 0, (width * 3) / 4, 0)
    gradient.addColorStop(0, css('--red') + alpha)
    gradient.addColorStop(1, css('--amber') + alpha)
    return gradient
  }
  const spare = Array.from({ length: Math.max(0, 3 - labels.length) }, () => 0)
  return {
    type: 'radar',
    data: {
      labels: [...labels.map((label) => label.split('\n')), ...spare.map(() => '')],
      datasets: series.map(({ values }) => ({
        data: [...values.map((value) => value ?? 0), ...spare],
        borderColor: across(''), backgroundColor: across('55'), borderWidth: 2,
        pointRadius: 4, pointBorderColor: '#fff', pointBorderWidth: 1, pointBackgroundColor: across(''),
      })),
    },
    options: {
      animation: false, maintainAspectRatio: false, events: [],
      scales: {
        r: {
          min: 0, max: 100, grid: { color: css('--line') }, angleLines: { color: css('--line') },
          ticks: { stepSize: 25, z: 1, backdropColor: 'transparent', callback: (value) => (value === 100 ? '' : String(value)) },
          pointLabels: { font: { size: enlarged(12) } },
        },
      },
    },
  }
}
