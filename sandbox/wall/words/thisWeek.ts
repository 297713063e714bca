/** The newest first. How to write one stands in `sandbox/script.ts`. */
export const THIS_WEEK = `
otieno_pitches: New lights at Mpaka Road. Evening slots are open again. [place mpaka-five]
vic_barasa: What a second half against the Express 💪 #MpakaRovers
shiko_mwangi: 16 km before breakfast and my legs have filed a complaint with HR. #KaruraRuns [photo runners]
  > kiprop_e: HR is in Iten. They will reject it.
  > mwende_k: Ice, then water, then more ice. Nurse’s orders.
  > shiko_mwangi: Nurse, does chapati count as ice?
  > felix_ke: And here I was, proud of taking the stairs.
  ^ sharon_ke ian_ke
naomi_hikes: Ngong this Saturday. Seven hills, one flask of tea, zero speeches. Who’s walking? #HikeKenya [activity ngong-hike]
  > clara_nbo: Is it OK for somebody who has only walked in flat Sweden?
  > naomi_hikes: We go at the pace of the slowest, and the slowest is usually me with the tea.
  > sankale_o: Carry a jumper. The wind up there doesn’t know you are on holiday.
rosie_adhis: Githeri imeisha by 1pm. Tomorrow I cook two sufurias, so don’t come at me with that sad face again 😂 #NairobiEats [photo restaurant]
  > denno_m: That sad face was me.
  > kevo_m: Keep me one plate, mum. The avocado too.
denno_m: Wasee wa Githurai, kuna mat mpya imechorwa simba wawili na mwezi. Hata makanga anaongea kizungu sasa.
  > eve_nyams: Fare imepanda ama ni sura tu?
  > denno_m: Sura ni free. Fare ni mateso.
kelvin_kib: Stima gone, laptop at 9%, deadline at 6. Nairobi keeps you humble. #Roysambu
  > allan_ngugi: School Lane has desks and a generator. I’m there till seven.
  > kelvin_kib: On a nduthi already. Order me a coffee.
juma_nine: Whoever says the left foot is only for balance has not seen me on a Thursday. #MpakaRovers
  > linet_n: I have seen you on a Thursday.
  > vic_barasa: We all have 😭
lavington_ladies: Won 41–36 against a South C side that never stopped running. Respect, and see you at the return leg. #Netball [photo clubhouse]
  > halima_said: We let you have the first one. Enjoy it.
  > tasha_ayuma: My knees didn’t feel anybody letting us do anything.
mercy_ke: Choir practice moved to Brookside because the hall has bats. Actual bats. The sopranos have never hit notes like that. [photo hall]
lulu_amani: A hadada on my balcony rail at six, shouting like it pays the rent. #BirdsOfNairobi [photo balcony]
  > mzee_karis: It does pay. In noise.
eve_nyams: Comrades, chakula ya hostel leo ilikuwa na nyama moja. Tumeipigia kura.
  > kelvin_kib: Nani alishinda?
  > eve_nyams: Caretaker.
coach_onyi: Under-12s trained barefoot today because the pitch was a lake. Nobody wanted to go home. If you have boots in sizes 2 to 5 lying around, Kayole will use them. #Kayole [photo pitch]
  > faith_a: Two pairs here, size 4. I’ll drop them at your school on Friday.
  > meera_ke: My nephews grow like bamboo. A whole bag is coming.
  > coach_onyi: You people. Asanteni sana 🙏
  > kui_bakes: And a cake for whoever scores first in them.
  " otieno_pitches: First hour at Mpaka Road on Saturday is on me for these kids. Boots or no boots.
  ^ vic_barasa linet_n asha_w
denno_m: New mat on the Githurai route has a full aquarium painted on it. The fish has a better sound system than me.
asha_w: Left wing, right wing, I just need one wing of chicken after that match. @vic_barasa you’re buying. #MpakaRovers
  > vic_barasa: The captain’s armband comes with no budget.
  > juma_nine: He said that last week also.
eve_nyams: Exams done. Sleeping until somebody finds me a court. [photo bedroom]
  > abdi_hoops: Wood Avenue, Sunday at ten. Bring shoes, not excuses. [game Sunday basketball, all welcome]
kilimani_casuals: Won 4–0 in Kayole. Afterwards their coach had us carry the goal back to the tree. #Kayole [photo pitch]
  > coach_onyi: You carried it well. Same time next month?
hillary_l: Rongai to town in 38 minutes today. I don’t know who to thank, so thank you everybody. #Rongai
  > hassan_ke: Screenshot it. Nobody will believe you.
  > joy_kemunto: It was a public holiday in your dreams.
amina_ke: Mama yangu amejifunza emoji. Sasa kila kitu ni 🍆 kwa sababu “ni biringanya, si ni chakula?”
  > sharon_ke: Nobody tell her. Please.
kassim_m: Biryani has two secrets: patience, and not opening the lid because your cousin is asking. #NairobiEats
  ^ fatma_sews
neema_kay: We painted a shop sign today that says “Fresh fish” and the owner asked if the fish could smile. It’s smiling now. @jacaranda_studio [photo studio]
  > steve_gitonga: Best sign in Westlands. I bought fish because of that face.
grace_moraa: Three years in this city and I still say sorry to the bus when it’s me who was pushed.
chege_rides: Puncture in Limuru, tea in Limuru, second puncture in Limuru. I live in Limuru now. #HikeKenya [photo riders]
  > ian_ke: Is there a room to share?
  > chege_rides: There’s half a mandazi and a view.
rongai_express: Lost 3–1 to @mpaka_rovers. We were leading at half-time. The other half of us was still at Galleria. #Rongai
  > vic_barasa: Come earlier next time, and we’ll be in trouble.
  > hillary_l: We left on Thursday.
parklands_eagles: We take up any challenge for a Thursday evening. Five-a-side, bibs are ours, pride is yours to lose.
  > vic_barasa: Careful what you post, Eagles.
  > collins_ke: Our keeper has slept eight hours. First time this year.
  > linet_n: Ours doesn’t need sleep.
  > juma_nine: Ours doesn’t need a keeper.
  > linet_n: JUMA.
  > juma_nine: I said what I said, captain of my heart.
  > felix_ke: I brought popcorn 🍿
  > ian_ke: Who’s paying for the pitch though?
  > vic_barasa: The losers.
  > collins_ke: Then it’s free for us.
  > asha_w: I’ll take a screenshot of this thread for after the match.
  > mzee_karis: In my day we settled it with a ball, not with thumbs.
  > vic_barasa: Mzee, come and be the referee.
  > mzee_karis: I charge in roast maize.
  > collins_ke: Done. Two cobs.
  > mzee_karis: One per half, and salt with lemon.
  > sharon_ke: This is the best contract I’ve seen all week, and I read contracts for a living.
  > felix_ke: So Thursday, six o’clock?
  > vic_barasa: Six. Not six Nairobi time. Six.
  > juma_nine: So 6:40.
  > linet_n: I’ll be there at 5:30 with the door open for your excuses.
  " njambi_w: Somebody please turn this thread into a series.
rosie_adhis: Mteja wa leo: “Mum, nipe chapo mbili na ushauri moja.” Nikampa chapo tatu.
  > hillary_l: Na ushauri?
  > rosie_adhis: Alihitaji chapo.
parklands_eagles: Beat @kileleshwa_lions 3–2. Their physio looked after both benches, and one referee.
  > wanja_physio: The referee was the worst patient.
wanjiku_n: My daughter asked for “five more minutes” in the pool so many times that the lifeguard went home. [photo pool]
  > becky_chao: That’s how good swimmers start. Blue lips and arguments.
omondi_ke: Clear air over Naivasha at seven this morning. You could count the flamingos, if they stood still. #BirdsOfNairobi [photo lake]
  > lulu_amani: I’d make them stand still. Take me next time!
allan_ngugi: Pitched to eleven people. Four nodded, three looked at their phones, one asked for the wifi. Progress. [photo meetingRoom]
  > njambi_w: Put the one who asked for the wifi on the board.
halima_said: To the auntie who cheered for the wrong team for forty minutes: we heard you, we loved you, come again. #Netball
amina_ke: Henna until midnight, wedding at ten, asleep by the cake. Mabrouk to my cousin ❤️ #NairobiEats [photo marquee]
linet_n: Goli langu, sheria zangu. Hakuna kuingia na viatu.
clara_nbo: I ordered “chai bila maziwa” with full confidence and got a glass of hot milk. My teacher says the effort was excellent. #NairobiEats
  > kassim_m: “Strungi”, my dear. Ask for strungi.
  > clara_nbo: A whole new word and it’s only Monday!
muthoni_reads: Six people came to the book swap for the books. Thirty came for the mandazi. Everybody left with both. #NairobiEats [activity Second-hand book swap]
musyoka_ke: Golden hour lasted nine minutes and the groom was late by ten. We made it work. [photo garden]
priya_v: Lost 6–4 to a twelve-year-old who said “nice try, auntie”. I’ll be training now, thank you. [photo court]
  > nadia_p: Which court? I need a coach with that attitude.
tasha_ayuma: Goalkeepers in netball don’t get songs. So here’s mine: la la la NOT TODAY la la. #Netball
steve_gitonga: Ofisi nzima imeenda kwa chai kwa “dakika mbili”. Hiyo ilikuwa saa nne. @mwamba_freight
joe_maina: Fixed the net, the gate and the floodlight timer before lunch. The whistle I still can’t find. [photo pitch]
  > ruth_akinyi: It’s round your neck.
  > joe_maina: Delete this.
sankale_o: Buffalo prints on the second hill, fresh from the night. We waited, we sang, we took the long way. Nobody complained. #HikeKenya [photo hillPath]
sharon_ke: A gym that opens at five is a lovely idea for other people. #KaruraRuns [photo gym]
dj_omosh: Found a benga record my father sold in ’94. With his own handwriting on the sleeve. Paid double and cried in Luthuli Avenue. [photo livingRoom]
  > felix_ke: What’s on side B?
  > dj_omosh: The song they danced to. I can’t make this up.
  > muthoni_reads: Who’s chopping onions on this wall
  > mzee_karis: I may have sold it to the man your father sold it to.
  > dj_omosh: MZEE. Tea. This week. I’m serious.
  " mercy_ke: If you read one thing today, let it be this one.
  ^ grace_moraa amina_ke njambi_w
steve_gitonga: Our driver sent a photo from Malaba: customs cleared in one hour. We’ve framed it. @mwamba_freight
tasha_ayuma: Nimeulizwa kama netball ni basketball ya kanisa. Niko jela sasa, nitumieni maandazi.
  > abdi_hoops: I’m bringing them. I wasn’t the one who asked. I promise.
joy_kemunto: Class 4 wrote letters to the President. Top request: “shorter Mondays”.
  > wangari_k: I’d sign that.
bram_wafula: The mama mboga on our road gives advice free with every sukuma. Today’s: “Don’t date a man who can’t carry gas.”
kui_bakes: Whoever ordered a cake in the shape of a goat: it’s ready, and it’s looking at me. #NairobiEats [photo kitchen]
  > rosie_adhis: Is it for eating or for dowry?
backhand_aunties: Doubles this week in Kilimani, and our fourth has a “family thing” again. Who can serve? [game Tennis doubles, a fourth wanted]
  > ian_ke: I can serve. Can you receive?
eastleigh_united: Next: the return leg against @mpaka_rovers. We have watched the first one again. Twice. We know about the left side now.
  > asha_w: The left side knows that you know.
nadia_p: Wazee wa Parklands wanacheza badminton na slippers na bado wananipiga 21–4. Heshima.
fatma_sews: Thirty-two school uniforms and not one child stood still for the tape measure.
eastleigh_united: Two of us have weddings on Saturday, neither their own. Who plays? Level: we laugh at ourselves. [game Two short for the return leg]
atieno_ke: A guest left a note: “Slept nine hours, your cat supervised.” I don’t have a cat. [photo cottage]
  > chebet_ke: You do now.
  > meera_ke: Put the cat in the listing!
njambi_w: My mother has discovered voice notes. I’ve listened to four minutes about a cabbage.
abdi_hoops: Ankle says two weeks. Heart says Sunday. Physio says “don’t you dare”.
  > mwende_k: Listen to the physio, not the poet.
kiprop_e: Mursik kwanza, maswali baadaye.
linet_n: Clean sheet. That’s it, that’s the post. 🧤 #MpakaRovers [photo pitch]
  > juma_nine: It was a training match.
  > linet_n: Clean. Sheet.
collins_ke: Woke up at four to see the sunrise from the Ngong windmills. It was cloud. Beautiful, expensive cloud. #KaruraRuns [photo hillPath]
chebet_ke: The silver saloon came back washed, fuelled, and with a thank-you card on the seat. Whoever you are: discount for life. [photo oneCar]
  > wanjiku_n: That was us! Zawadi drew the card.
kevo_m: Squash? Tennis? Pool table? I’m free after six and my flat is too quiet.
  > ian_ke: Pool table, but I must warn you, I went to campus.
moses_kilonzo: A man asked me to guard his umbrella in his own car. It rained on me. I respect him.
mwende_k: Night shift ended with a baby called Mvua, because of the weather. Three kilos of rain.
  > amina_ke: Mashallah 😍
  > joy_kemunto: In ten years I’ll have her in class with a Jua and a Baridi.
kasarani_striders: Wednesday 5K goes whatever the sky does. Last week the slowest got the loudest cheer, so come slow. #KaruraRuns [activity Westlands Wednesday 5K]
hassan_ke: Painted the centre circle by eye. It’s an egg. Players say it adds character. [photo pitch]
  > joe_maina: I have a string and a peg. Just saying.
becky_chao: Today somebody aged 61 put her face under water for the first time. We all clapped with wet hands. [photo pool]
  ^ wanjiku_n clara_nbo mwende_k
sam_kiptoo: Approved forty expenses today. One of them was “emotional support samosas”. Approved.
  > faith_a: That one was for the whole floor, boss.
wambui_ke: First guest ever booked my little studio!!! I’ve cleaned the kettle three times. [photo bedroom]
  > atieno_ke: Leave milk in the fridge and a note. They never forget the note.
  > wambui_ke: Writing it now. My handwriting is shaking 😂
mary_wambugu: Two weddings, one baby shower, one man proposing behind the marquee. All said yes. Even the weather. [photo marquee]
ngong_ramblers: Lost on the trail: one left glove, blue, brave. If found, it answers to “Kidole”. #HikeKenya [photo hillPath]
`
