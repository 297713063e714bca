/** The newest first. */
export const TWO_WEEKS_AGO = `
hillary_l: Traffic update from Rongai: there is traffic. Back to you in the studio. #Rongai
  > denno_m: Thank you Hillary. And the weather?
  > hillary_l: Also traffic.
asha_w: Signed up for the hike, told everyone, now I can’t pretend to be ill. Clever me. [activity ngong-hike]
  > naomi_hikes: I’ve written your name in pen.
kui_bakes: Tried to make a football cake. It came out as a rugby cake. Customer happy, because he plays rugby.
naomi_hikes: Yoga on the lawn at sunrise. You may bring your own mat and your own opinions about mornings. [activity sunrise-yoga]
  > kevo_m: Is there a sunset version for normal people?
  > naomi_hikes: There’s a back row. Nobody checks if you’re asleep.
lulu_amani: A marabou stork watched me eat a whole pie. He didn’t blink. I left him the crust out of fear.
bram_wafula: Mvua ikinyesha Kangemi, kila mtu anakuwa fundi wa paa.
juma_nine: Two goals, one assist, one washing machine that ate my sock. Balanced weekend. [photo changingRoom]
mpaka_rovers: Beat @eastleigh_united 3–2 with the last kick. We’d like to thank the crossbar. #MpakaRovers [photo pitch]
  > eastleigh_united: The crossbar was offside.
  > juma_nine: Linet’s save in the 49th minute should be in a museum.
  > linet_n: Both knees agree.
  > vic_barasa: Ice, rest, and next time we score before the last minute.
  > abdi_hoops: I came for basketball, stayed for this. What a match.
  > halima_said: The noise! We heard you in South C.
  " parklands_eagles: Enjoy it. We’re next.
  ^ asha_w linet_n
kassim_m: My neighbour returned my big sufuria after two years, with pilau inside. All is forgiven. [photo kitchen]
felix_ke: Applied for a “fast-paced environment”. It’s a matatu company. Fair.
  > denno_m: Do they need somebody for the paintings?? ASK THEM
kiprop_e: Hills on Tuesday, flat on Thursday, long on Sunday. The rest is talking. #NairobiRuns [photo runners]
njoki_ke: The meeting room is named after my grandmother, because nobody ever won an argument with her either.
  > allan_ngugi: So that’s why I gave the client a discount in there.
bram_wafula: Found a 2014 ticket to a concert in my coat. I don’t remember the concert. I remember the chips. [photo concert]
mzee_karis: Haraka haraka haina baraka, lakini hata polepole ya leo imezidi. Basi letu halijatoka Bomas. #Nairobi
mwende_k: Blood donation at our hospital tomorrow from eight. It takes 20 minutes and there’s juice. O negative people, I’m looking at you with love. #Damu
  > vic_barasa: Rovers will come, all of us. Juma faints, so two beds for him.
  > juma_nine: I fainted ONCE.
  > mwende_k: We’ll hold your hand, striker.
  > meera_ke: I’ll send the juice. Mango.
  > sam_kiptoo: Whole office gets the morning off for it.
  > mwende_k: I’m reading this out in the ward. Thank you 🙏
  > grace_moraa: First time for me. Does it hurt?
  > mwende_k: Less than Monday.
  > mzee_karis: Do you take them at 68?
  > mwende_k: We take your stories, mzee, and give you the juice.
  " joy_kemunto: Teachers, we finish at 3:30 and the hospital is ten minutes away. No excuses.
  ^ asha_w coach_onyi halima_said amina_ke
abdi_hoops: Three-on-three at Wood Avenue and the losers sing. I have heard things tonight. [place wood-avenue-basketball]
mary_wambugu: A wedding with 80 guests invited and 214 arriving is called a wedding. [photo garden]
  > musyoka_ke: And all 214 want to be in the front row of the photo.
ian_ke: Bought a bicycle pump. I don’t have a bicycle. It was on offer.
  > chege_rides: This is how it starts. Welcome.
clara_nbo: My landlady says I’m “almost one of us” because I arrived 20 minutes late and blamed the rain.
mwende_k: Kunywa maji. Hiyo ndiyo post.
halima_said: South C Stars train on Wednesday, 5pm, and yes, your mother can come and shout.
shiko_mwangi: New shoes. I’ve named them Pole and Pole.
sankale_o: Camp was cold, the stars were many, and somebody snored in three keys. #HikeKenya [photo camp]
  > collins_ke: I have a condition.
  > sankale_o: You have a talent.
priya_v: Played doubles with my mother-in-law. We won. We’re closer now. She’s scary at the net. [photo court]
rosie_adhis: To the young man who paid for the old lady’s lunch and ran: your chapati is free on Friday. I know your face.
  ^ mercy_ke denno_m
felix_ke: Keja mpya, hakuna maji, lakini sunset ni moto sana. Nimeoga na macho. #Kejani [photo balcony]
  > grace_moraa: Nimecheka hadi jirani amegonga ukuta.
eve_nyams: My roommate talks in her sleep. Last night she negotiated fare. And won.
otieno_pitches: Kindaruma has new nets. Please score in them, they’re bored. [place kindaruma-five]
  > juma_nine: Book me the whole evening.
sharon_ke: If somebody writes “kindly” three times in one mail, run.
kileleshwa_lions: Won 3–0 against @kayole_evergreens, and lost the argument about who washes the bibs.
  > mark_oduya: It’s the captain. It’s always the captain.
parklands_eagles: Ian scored! Write it down! There are witnesses!
  > ian_ke: It went in off my face, but it went IN.
  > felix_ke: I was the witness. It was the nose.
allan_ngugi: Nobody tells you that starting a company is mostly looking for chargers. [photo ownDesk]
chege_rides: Kupanda Ngong na gear moja imevunjika: nimeomba msamaha kwa kila mtu niliyewahi kukosea.
fatma_sews: Turned my grandmother’s curtains into a jacket. She says it hangs better on me. [photo studio]
  > neema_kay: I need to see this jacket immediately.
steve_gitonga: Four trucks out, four trucks back, no scratches, and Kiptoo smiled. A historic week. @mwamba_freight [photo oneLorry]
  > sam_kiptoo: I did not smile. It was the sun.
mercy_ke: Does anyone in Kilimani have a piano that wants to be played on Thursdays? I come with biscuits.
  > muthoni_reads: The library has one. It’s missing an F sharp, but who needs that.
  > mercy_ke: Handel needs it. I’ll sing it.
chebet_ke: Gave the saloon its birthday wash. It’s seven. We don’t say it in front of it. [photo oneCar]
coach_onyi: Rain, then hail, then sun, all in one half. The kids asked if we could do “the other weathers” next week. [photo pitch]
wanjiku_n: Zawadi ameniambia nimezeeka kwa sababu natumia full stop kwa messages. Sawa.
  > mama_zuri: Wangu wananiita “server”. Sijui ni matusi ama ni sifa.
njambi_w: I write slogans for a living and my best work is still the note on the office fridge. [photo kitchen]
  > neema_kay: “Touch the yoghurt and touch the consequences.” A classic.
dj_omosh: To the kid who asked me what the big black CD was: I’m fine. I’m sitting down. I’m fine.
becky_chao: The dam was 19 degrees and the brave were seven. Tea has never tasted like that. [activity First lengths in open water]
amina_ke: I said “just looking” in Eastleigh and came home with a carpet.
  > abdi_hoops: That was my uncle’s shop. He says thank you, and the carpet says hi.
grace_moraa: My barber closed, my salon moved, my hair has its own plans now.
kui_bakes: Birthday ya kesho ni ya miaka 90. Cake ina mishumaa tisa kwa sababu fire brigade ilisema hapana.
  > mzee_karis: Mwambie shosho hongera kutoka kwa kijana wa Langata.
kelvin_kib: Someone in Roysambu is learning the trumpet. Someone in Roysambu will soon be learning to run.
  > eve_nyams: It’s me. I’m sorry. I have a recital.
  > kelvin_kib: …okay that last one was actually nice.
  > eve_nyams: Thank you! That was a different neighbour.
atieno_ke: Karen cottage, after the rain: frogs on the left, frogs on the right, and me with a book. [photo cottage]
joe_maina: Twelve balls went over the wall this week. Nine came back. One came back with a note: “Good shot”.
mpaka_rovers: Thursday’s lesson: you can’t defend a corner while arguing about who should defend the corner.
  ^ linet_n
denno_m: Drew my first full bus: two lions, one moon, and somebody’s grandmother in sunglasses. Owner cried. I cried. Conductor asked for fare. [photo studio]
  > neema_kay: The sunglasses!!! Come and see us at @jacaranda_studio, bring your sketchbook.
  > denno_m: Is this a job thing or a tea thing?
  > neema_kay: Yes.
  " njambi_w: Remember where you were when Denno got discovered.
sharon_ke: Wakili wa mchana, refa wa family group usiku. Hakuna mshahara wa usiku.
meera_ke: Rooftop season: bring a shawl, the wind has no manners up here. [photo rooftop]
kevo_m: Made ugali so hard the neighbours asked who was drilling.
  > rosie_adhis: Come on Saturday, I’ll teach you. Bring flour and humility.
tasha_ayuma: Found my old school netball skirt. It fits one leg.
mzee_karis: Planted a mango tree in Langata in 1989. Today a stranger thanked me for the shade. [photo garden]
  > muthoni_reads: This should be printed on the money.
  > clara_nbo: I read this one to my mother on the phone.
  ^ mercy_ke lulu_amani shiko_mwangi
faith_a: Booked a desk near the window. The window looks at another desk. [place school-lane-desks]
hassan_ke: Whoever left one football boot, size 43, left foot: how did you get home?
lavington_ladies: Nobody told our new centre that it’s only training. She ran through a hedge. She’s in. [photo court]
collins_ke: Cold shower because there’s no water heater, then no shower because there’s no water. Balance.
wanjiku_n: Karate for families: I’m a yellow belt, my husband is a red face. [activity Karate for families]
wangari_k: If your dispute begins with “so basically”, I make tea first. [photo meetingRoom]
`
