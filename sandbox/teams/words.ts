/*
 * Who plays where. A team is its key, name, sport, format, home, and who sees it unless everybody
 * does; below it stand its people: number, position, who it is, and their role unless they just
 * play. Those with an account go by their handle, others by their name.
 */
export const TEAMS = `
rovers | Mpaka Rovers | football | 5-a-side | Westlands | semi_open
  10 | Midfielder | vic_barasa | captain
   9 | Striker    | juma_nine
   1 | Goalkeeper | linet_n
   7 | Winger     | asha_w
   4 | Defender   | Baraka Odhiambo
   5 | Defender   | Timothy Wekesa
     |            | dan_kimani | invited
     |            | Salim Bakari | invited

ramblers | Ngong Ramblers | other | other | Ngong
     |            | naomi_hikes | captain
     |            | Wairimu Gathoni
     |            | Otieno Ouma

eagles | Parklands Eagles | football | 5-a-side | Parklands
   8 | Midfielder | collins_ke | captain
  11 | Winger     | felix_ke
   9 | Striker    | ian_ke
   1 | Goalkeeper | omari_s
   3 | Defender   | Hussein Jamal
   6 | Defender   | Patrick Lugalia

united | Eastleigh United | football | 7-a-side | Eastleigh
   6 | Midfielder | bram_wafula | captain
  10 | Striker    | denno_m
   7 | Winger     | kelvin_kib
   1 | Goalkeeper | yusuf_gloves
   4 | Defender   | Abdirahman Sheikh
   5 | Defender   | Mohamed Gedi
   8 | Midfielder | Isaac Muriuki
  11 | Winger     | Liban Farah

ladies | Lavington Ladies | netball | 7-a-side | Lavington
   1 | C  | njambi_w | captain
   2 | GK | tasha_ayuma
   3 | WA | becky_chao
   4 | GS | Doreen Akello
   5 | GA | Purity Makena
   6 | GD | Sylvia Chepkoech
   7 | WD | Hadassah Wangui

striders | Kasarani Striders | other | other | Kasarani
   1 |    | shiko_mwangi | captain
   2 |    | kiprop_e
   3 |    | eve_nyams

lions | Kileleshwa Lions | football | 5-a-side | Kileleshwa
   8 | Midfielder | mark_oduya | captain
  12 | Winger     | wanja_physio | vice_captain
   9 | Striker    | Dominic Saitoti
   1 | Goalkeeper | Emmanuel Kioko
   2 | Defender   | Rahul Mehta
   5 | Defender   | Newton Ambani
  14 | Midfielder | Tim Achola | substitute

casuals | Kilimani Casuals | football | 5-a-side | Kilimani
  10 | Striker    | stella_m | captain
   7 | Winger     | allan_ngugi
   4 | Midfielder | lulu_amani
   1 | Goalkeeper | Victor Ombati
   3 | Defender   | Esther Waithera
  15 | Striker    | Joel Nderitu

rangers | Umoja Rangers | football | 5-a-side | Umoja
   6 | Midfielder | ouko_umo | captain
   9 | Striker    | dj_omosh
   1 | Goalkeeper | Stephen Mulwa
   2 | Defender   | Cyrus Onyancha
  11 | Winger     | Rashid Omar
  17 | Striker    | Fidelis Musau

phase_five | Buruburu Phase Five | football | 5-a-side | Buruburu
   3 | Defender   | maggie_p5 | captain
  10 | Striker    | Lewis Oluoch
   8 | Midfielder | Anita Jeptoo
   1 | Goalkeeper | Dickson Ngila
   7 | Winger     | Martin Sagini

express | Rongai Express | football | 5-a-side | Rongai
   8 | Midfielder | hillary_l | captain
   9 | Striker    | sly_mutuku
   1 | Goalkeeper | Eliud Simiyu
   4 | Defender   | Nixon Tobiko
  11 | Winger     | Caleb Were
  13 | Defender   | Gladys Nkatha | substitute

evergreens | Kayole Evergreens | football | 5-a-side | Kayole
   5 | Defender   | coach_onyi | captain
   9 | Striker    | akoth_k
   1 | Goalkeeper | Meshack Oyugi
   7 | Winger     | Sheila Wavinya
  10 | Midfielder | Ken Murithi

stars | South C Stars | netball | 7-a-side | South C
   1 | WA | halima_said | captain
   2 | GS | zeinab_k
   3 | C  | Nimo Hassan
   4 | GK | Faiza Abdalla
   5 | GD | Winfred Mbithe
   6 | GA | Saida Juma
   7 | WD | Carol Nyokabi

hoops | Wood Avenue Hoops | basketball | 5v5 | Kilimani
   4 | Point guard    | abdi_hoops | captain
  15 | Center         | gody_opiyo
   7 | Shooting guard | eve_nyams
  11 | Forward        | Brandon Mwiti
  23 | Forward        | Tracy Auma

aunties | Backhand Aunties | tennis | doubles | Parklands
     |    | priya_v | captain
     |    | nadia_p
     |    | sharon_ke

spikers | South B Spikers | volleyball | 6v6 | South B
   1 | Setter         | muthoni_reads | captain
   4 | Outside hitter | joy_kemunto
   8 | Middle blocker | steve_gitonga
   2 | Libero         | Jane Syombua
   6 | Outside hitter | Philip Kamande
  10 | Middle blocker | Alex Barongo

rhinos | Ngong Road Rhinos | rugby | 15s | Ngong Road | semi_open
   8 | Flanker    | kip_rhino | captain
   3 | Prop       | moses_kilonzo | vice_captain
   7 | Flanker    | sankale_o
   1 | Prop       | kassim_m
   9 | Scrum-half | chege_rides
   2 | Hooker     | Boniface Khaemba
   4 | Lock       | Tobias Ogutu
   5 | Lock       | Geoffrey Lagat
   6 | Flanker    | Amos Wekulo
  10 | Fly-half   | Trevor Kanyi
  11 | Wing       | Hezron Muli
  12 | Centre     | Duncan Ateka
  13 | Centre     | Jeremiah Leshan
  14 | Wing       | Ibrahim Noor
  15 | Fullback   | Collins Mugambi
  16 | Hooker     | Evans Shiundu | substitute
  17 | Prop       | Joseph Karanja-Ole Sein | substitute
  18 | Prop       | Wycliffe Barongo | substitute
  19 | Lock       | Peter Lokwang | substitute
  20 | Flanker    | Ezekiel Tanui | substitute
  21 | Scrum-half | Ronald Mwachia | substitute
  22 | Fly-half   | Zack Gathogo | substitute
  23 | Centre     | Antony Nyaga | substitute
  24 | Wing       | Mike Okaka | substitute
  25 | Fullback   | Solomon Musyimi | substitute
  26 | Prop       | Big Ben Wanyonyi | substitute
  27 | Flanker    | Simon Kirui | substitute
  28 | Lock       | Gilbert Ondari | substitute
  29 | Wing       | Felix Mbugua | substitute
  30 | Centre     | Paul Muthee | guest
`

/** Whom they have asked: the team, when they play, against whom, and who can, might and can’t. */
export const POLLS = `
rovers | saturday, 16:00 | Eastleigh United, the return leg
  available   | linet_n, Baraka Odhiambo
  maybe       | juma_nine
  unavailable | Timothy Wekesa

rhinos | sunday, 15:00 | Kabete Bulls, away
  available   | kip_rhino, sankale_o, Boniface Khaemba, Tobias Ogutu, Amos Wekulo, Hezron Muli, Duncan Ateka, Ibrahim Noor, Collins Mugambi, Wycliffe Barongo, Simon Kirui
  maybe       | kassim_m, Trevor Kanyi, Zack Gathogo
  unavailable | Geoffrey Lagat, Mike Okaka, Solomon Musyimi
`
