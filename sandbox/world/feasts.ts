/** New year, the dragon boats and the moon, each on a day of its own every year: people give fruit for them. */
export const feasts = {
  春节: ['2020-01-25', '2021-02-12', '2022-02-01', '2023-01-22', '2024-02-10', '2025-01-29', '2026-02-17', '2027-02-06', '2028-01-26'],
  端午: ['2020-06-25', '2021-06-14', '2022-06-03', '2023-06-22', '2024-06-10', '2025-05-31', '2026-06-19', '2027-06-09', '2028-05-28'],
  中秋: ['2020-10-01', '2021-09-21', '2022-09-10', '2023-09-29', '2024-09-17', '2025-10-06', '2026-09-25', '2027-09-15', '2028-10-03'],
}

/** The day so many days from one "2025-06-18". */
export const shifted = (day: string, days: number) => new Date(Date.parse(day) + days * 864e5).toISOString().slice(0, 10)
