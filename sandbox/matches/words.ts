/*
 * How matches went. A line of their log is the minute, the side of the player, what happened and
 * who it was, by handle or name, with who gave the assist or came off; for an injury also how many
 * days it takes. "?" is nobody on ZUVO.
 */
export const PLAYED = `
9 days ago, 16:00, united v rovers
  8 home goal bram_wafula + denno_m
  19 away goal juma_nine + vic_barasa
  31 away goal juma_nine
  40 home goal kelvin_kib
  47 away injury Timothy Wekesa 21d
  52 away yellow Baraka Odhiambo
  58 away goal asha_w + juma_nine
  best juma_nine

30 days ago, 16:00, rovers v Kileleshwa Lions
  22 home goal vic_barasa
  49 away goal ?
  best linet_n
`
