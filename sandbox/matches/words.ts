/*
 * How matches went. The first line says when, who played, and the score if its log doesn’t tell it.
 * Teams on ZUVO go by their key, others by their name. Below stand
 *
 *     8 home goal denno_m + kelvin_kib      the log: the minute, the side of the player, what
 *     47 away injury Timothy Wekesa 21d     happened and to whom, who gave the assist or came
 *                                           off, and how many days an injury takes
 *     without linet_n, Baraka Odhiambo      who is in a squad, but didn’t come
 *     best juma_nine                        whom the players chose
 *     home says 3–3                         what a side reported, where it isn’t the score
 *     ZUVO says 2–3                         how ZUVO decided then
 *     nobody came                           it was never played
 *
 * People go by handle or name; "?" is nobody on ZUVO. Of a football match with nothing but its
 * score, chance tells the rest.
 */
export const PLAYED = `
91 days ago, 20:00, casuals v rovers
  4 home goal stella_m + allan_ngugi
  11 home goal stella_m
  15 home goal Joel Nderitu + lulu_amani
  22 away goal juma_nine + asha_w
  28 home goal allan_ngugi + stella_m
  36 home goal stella_m + lulu_amani
  41 home goal Joel Nderitu
  49 away goal asha_w + vic_barasa
  55 home goal lulu_amani + allan_ngugi
  without linet_n
  best stella_m

80 days ago, 19:00, rovers v Acacia Bank
  6 away goal ?
  12 home goal Baraka Odhiambo + asha_w
  21 away goal ?
  27 away goal ?
  33 home goal juma_nine
  40 home goal Baraka Odhiambo + linet_n
  51 away goal ?
  58 home goal juma_nine + vic_barasa
  best Baraka Odhiambo

73 days ago, 18:00, phase_five v rovers
  nobody came

66 days ago, 19:00, eagles v rovers
  9 home goal collins_ke + felix_ke
  25 away goal vic_barasa + juma_nine
  38 away injury Timothy Wekesa 21d
  52 home goal felix_ke
  best collins_ke

54 days ago, 18:00, rovers v lions
  22 home goal vic_barasa
  37 away yellow Newton Ambani
  49 away goal Dominic Saitoti + wanja_physio
  without Timothy Wekesa
  best linet_n

45 days ago, 18:00, rovers v eagles
  13 home goal asha_w + Baraka Odhiambo
  18 away goal felix_ke + collins_ke
  34 away own_goal Hussein Jamal
  57 away goal collins_ke
  best felix_ke

38 days ago, 19:00, rovers v rangers
  7 away goal dj_omosh + ouko_umo
  19 home goal Timothy Wekesa + vic_barasa
  30 away goal Fidelis Musau
  44 home goal asha_w
  60 away goal dj_omosh + Rashid Omar
  home says 3–3
  ZUVO says 2–3
  best dj_omosh

31 days ago, 18:00, rovers v phase_five
  5 home goal juma_nine + asha_w
  16 away goal Lewis Oluoch + Anita Jeptoo
  29 home goal juma_nine + vic_barasa
  35 home goal vic_barasa
  42 away goal Lewis Oluoch
  50 away yellow maggie_p5
  56 home goal asha_w + juma_nine
  best asha_w

24 days ago, 17:00, evergreens v rovers
  10 away goal juma_nine + Baraka Odhiambo
  23 home goal akoth_k + Sheila Wavinya
  39 away goal Baraka Odhiambo
  54 away goal vic_barasa + asha_w
  without Timothy Wekesa
  best linet_n

16 days ago, 15:00, united v rovers
  challenge
  8 home goal bram_wafula + denno_m
  19 away goal juma_nine + vic_barasa
  31 away goal juma_nine
  40 home goal kelvin_kib
  47 away injury Timothy Wekesa 21d
  52 away yellow Baraka Odhiambo
  60 away goal asha_w + juma_nine
  best juma_nine

4 days ago, 17:00, rovers v express
  14 away goal sly_mutuku
  33 home goal asha_w + linet_n
  41 home goal juma_nine + asha_w
  59 home goal vic_barasa + Baraka Odhiambo
  without Timothy Wekesa
  best linet_n

18 days ago, 18:00, eagles v phase_five
  3 away goal Martin Sagini
  12 home goal felix_ke + collins_ke
  20 away goal Lewis Oluoch + Martin Sagini
  33 home goal collins_ke
  41 away goal Anita Jeptoo
  48 home goal ian_ke
  57 home goal felix_ke + ian_ke
  best ian_ke

88 days ago, 18:00, eagles v lions 3–2
88 days ago, 19:00, rangers v express 1–1
87 days ago, 17:00, evergreens v phase_five 2–4
79 days ago, 18:00, eagles v express 5–3
79 days ago, 19:00, lions v casuals 0–2
78 days ago, 18:00, phase_five v rangers 3–3
73 days ago, 19:00, casuals v evergreens 4–1
73 days ago, 20:00, express v lions 2–6
72 days ago, 18:00, eagles v rangers 2–2
66 days ago, 18:00, casuals v express 3–2
65 days ago, 17:00, rangers v evergreens 1–0
65 days ago, 18:00, lions v phase_five 4–4
59 days ago, 18:00, eagles v casuals 2–5
59 days ago, 19:00, evergreens v lions 1–3
58 days ago, 17:00, express v phase_five 0–3
52 days ago, 18:00, rangers v casuals 1–2
52 days ago, 19:00, phase_five v eagles 1–3
51 days ago, 17:00, express v evergreens 4–4
45 days ago, 19:00, lions v rangers 2–0
44 days ago, 18:00, casuals v phase_five 3–3
38 days ago, 18:00, eagles v evergreens 6–2
37 days ago, 18:00, lions v express 3–1
31 days ago, 19:00, casuals v lions 2–2
30 days ago, 17:00, evergreens v rangers 3–2
30 days ago, 18:00, express v eagles 1–4
24 days ago, 18:00, eagles v casuals 3–3
24 days ago, 19:00, phase_five v lions 2–5
23 days ago, 17:00, rangers v express 2–1
18 days ago, 19:00, lions v evergreens 3–0
16 days ago, 18:00, casuals v rangers 5–2
10 days ago, 18:00, casuals v eagles 1–2
10 days ago, 19:00, rangers v lions 1–1
12 days ago, 17:00, phase_five v express 2–2
4 days ago, 18:00, lions v eagles 2–3
3 days ago, 17:00, evergreens v casuals 0–4

64 days ago, 16:00, united v Pumwani Select 1–3
50 days ago, 16:00, united v Pangani Old Boys 4–2
22 days ago, 15:00, united v Pumwani Select 2–0
  34 home goal denno_m + Liban Farah
  55 home goal denno_m
  without yusuf_gloves
  best denno_m

71 days ago, 10:00, stars v ladies 38–29
31 days ago, 10:00, ladies v stars 33–33
2 days ago, 10:00, ladies v stars 41–36
  best tasha_ayuma

57 days ago, 11:00, hoops v Ngara Rims 58–51
21 days ago, 11:00, hoops v Ngara Rims 44–60
36 days ago, 16:00, spikers v Madaraka Setters 3–1
12 days ago, 9:00, aunties v The Nephews 2–0

48 days ago, 15:00, rhinos v Kabete Bulls 17–12
20 days ago, 15:00, rhinos v Kikuyu Road Oxen 24–24
  31 home injury Geoffrey Lagat 28d
6 days ago, 15:00, rhinos v Thika Superhighway XV 10–31
  18 home injury Mike Okaka 14d
  44 home yellow kip_rhino
  62 home injury Solomon Musyimi 7d
`

/** Those ahead, on the next such day. What is booked for one is a booking’s name. */
export const AHEAD = `
thursday, 18:00, rovers v eagles
  challenge
saturday, 16:00, rovers v united
  challenge
  booked return-leg
saturday, 10:00, stars v ladies
thursday, 19:00, lions v casuals
sunday, 15:00, rhinos v Kabete Bulls
`
