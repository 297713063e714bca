/** The newest first. */
export const LAST_WEEK = `
denno_m: They’ve repainted my favourite mat and now it’s just… white. With a number. Like a fridge. RIP Kalenjin Disco 2011–now.
  > hillary_l: I met my wife in that mat.
  > denno_m: I’m so sorry for your loss. Not the wife.
njoki_ke: School Lane is open on Sundays again. The coffee machine too, after its long illness. [photo deskRows]
nadia_p: Somebody’s uncle plays badminton in leather shoes and nobody has ever beaten him. [photo court]
shiko_mwangi: 21.1 km on Sunday. If you see a woman in yellow bargaining with God near State House, say hi. #NairobiRuns [photo runners]
  > kiprop_e: Start slower than you want. Then slower.
  > grace_moraa: I’ll be at the junction with oranges and a whistle!
  > asha_w: Go Shiko! We’ll scream from Uhuru Highway.
  > shiko_mwangi: I love you people. Also bring bananas.
rosie_adhis: Price of onions, are you okay? Do you need to talk? #NairobiEats
  > kassim_m: I’m cutting mine so thin you can read through them.
rosie_adhis: Leo ni matumbo na ugali wa moto. Ukichelewa utakula hadithi. #NairobiEats
meera_ke: The bougainvillea at Brookside has decided to be purple AND orange this year. I’ve stopped arguing with it. [photo garden]
  > musyoka_ke: Don’t cut anything before Saturday. I have a couple who cries at flowers.
sankale_o: For everybody asking about boots: the best ones are the ones you’ve already walked in. #HikeKenya [photo hillPath]
kelvin_kib: Code works on my machine. My machine has been renamed “production”.
  > allan_ngugi: Hired.
halima_said: Looking for two players who don’t mind running in the midday sun next to a DJ. South C, every Saturday.
halima_said: Mazoezi saa kumi na moja jioni, si saa kumi na moja ya Tasha.
  > tasha_ayuma: Mimi nafika. Siku ni yako, saa ni yangu.
mzee_karis: Beaten at chess by a boy who was eating a popsicle at the time. He didn’t even put it down. [activity Chess in the park]
  > muthoni_reads: Was it at least a fair game?
  > mzee_karis: It was short.
  > bram_wafula: Short games, long memories, mzee.
faith_a: Lunch-hour walk with the whole accounts team. We did 3,000 steps and 40 complaints.
felix_ke: My landlord raised the rent “because of the view”. The view is his other building. #Kejani
  > njambi_w: Charge him for looking back.
  > sharon_ke: Read your lease, clause on notice. Inbox me, I’ll look at it.
  > felix_ke: This wall has lawyers. I’m never leaving.
vic_barasa: Training moved to Rhapta Road on Thursday. Same time, better grass, same Juma. [place rhapta-turf]
hillary_l: A goat got on at Galleria, stood quietly, and got off at the right stage. Better manners than my whole row. #Rongai
  > bram_wafula: Did it pay?
  > hillary_l: Exact change.
  > denno_m: I refuse to believe this and I want it on a T-shirt.
  " neema_kay: Sketch of the goat is already on my desk.
  ^ kui_bakes felix_ke dj_omosh
coach_onyi: Watoto wa Kayole wameniuliza kama timu ya taifa inajua jina langu. Nikasema bado.
  > vic_barasa: Sisi tunalijua, coach.
naomi_hikes: I dance like I hike: slowly, and with tea afterwards. Come and be worse than me. [activity two-left-feet]
  > kevo_m: Finally a class at my level.
amina_ke: Samosas: 200. Guests: 35. Left over: one, and two uncles looking at it. #NairobiEats [photo kitchen]
chege_rides: Friday night ride goes past the new bridge. Lights front AND back, I will check. [activity night-ride]
lavington_ladies: Trials on Tuesday. We need a centre with lungs, and somebody who keeps time. You can be both.
clara_nbo: Learned to wash clothes by hand from my neighbour’s seven-year-old. She gave me 6 out of 10 and a look.
kiprop_e: People ask for the secret. Sleep at nine. That’s the secret. Nobody likes it.
  > sharon_ke: What’s the second secret?
  > kiprop_e: Sleep at 8:45.
juma_nine: Form ya weekend: kulala, kucheza, kulala tena, kulaumu refa.
wangari_k: Spent my day off reading a book in the Arboretum, and a monkey turned the page. [photo garden]
coach_onyi: One of my girls has been called for the county under-15s. She carried her own goalposts to training for a year. CARRIED. THE. GOALPOSTS. #Kayole [photo pitch]
  > linet_n: I’m crying at my desk. What’s her position?
  > coach_onyi: Keeper, of course.
  > linet_n: Give her my gloves. Serious. I’ll bring them.
  > mwende_k: Kayole to the world 💛
  > tasha_ayuma: Tell her about the songs. Keepers deserve songs.
  " asha_w: This is why I open this app in the morning.
  ^ vic_barasa juma_nine
kui_bakes: Power went at the exact moment the sponge was rising. We now offer a flat cake called “Kenya, why”. [photo kitchen]
  > kelvin_kib: Two slices please. I relate to it.
ian_ke: Took the stairs at work for a month. Lost one kilo, found out where the smokers stand.
mercy_ke: Sunday’s song was in four languages, and my grandmother corrected three of them. [photo hall]
muthoni_reads: Kitabu cha wiki hii kina kurasa 90. Hakuna excuse, hata wewe Felix. #NairobiReads
  > felix_ke: Nimefika ukurasa wa asante.
atieno_ke: Riverside flat has new curtains. I chose them, so they’re too bright, and I’m not sorry. [place riverside-flat]
eve_nyams: Campus hostel has one mirror and 60 girls. We have a timetable and a constitution.
buruburu_phase_five: Drew 2–2 with @rongai_express. Fair result, unfair amount of mud. [photo changingRoom]
joy_kemunto: A pupil told me plants eat light “because they can’t reach the ugali”. Full marks.
becky_chao: Learner drivers get an L. Learner swimmers should get one too. On the forehead. With love. [photo pool]
dj_omosh: Rooftop on Friday: benga first, then rumba, then whatever your auntie asks for. [activity rooftop-night]
  > felix_ke: My auntie will ask for gospel.
  > dj_omosh: I have a remix ready. Respectfully.
  > chebet_ke: Two of us coming. Save a chair for my hip.
priya_v: My coach says “pole pole” about my backhand. My backhand heard “pole”.
fatma_sews: A bride changed her mind about the sleeves at 11pm. She has sleeves now. I have no fingers.
allan_ngugi: Rule for our office: whoever says “quick call” brings the mandazi.
musyoka_ke: Family portrait with 23 people, and ONE photo where nobody blinks. One. I’m printing it on metal. [photo camera]
priya_v: New strings, new grip, same backhand. Let’s not talk about it.
collins_ke: Nilisema nitaamka saa kumi na moja kukimbia. Nilikuwa naongea na mtu mwingine ndani yangu.
mama_zuri: Three children, two umbrellas, one mother walking in the rain. Do the maths.
  > joy_kemunto: I’ll use this in class tomorrow.
lulu_amani: 43 kinds of birds before lunch in the National Park, and a lion that nobody in our group looked at. #BirdsOfNairobi [activity Birds of the National Park]
  > sankale_o: The lion is writing a complaint.
steve_gitonga: Excel crashed. I said words. The intern wrote them down as “formula”.
kevo_m: Overstayed at the basketball court by 25 minutes because of “next goal wins”. Next goal cost me money 😅
  > otieno_pitches: It was a beautiful goal though.
  > kevo_m: Can beauty be deducted?
bram_wafula: Kangemi market at six in the morning is the only theatre I can afford, and the best one.
allan_ngugi: Investor amesema “tutawasiliana”. Mama yangu pia alisema hivyo kuhusu baiskeli, 1998.
  > njambi_w: Ilikuja?
  > allan_ngugi: Ilikuja 2003. So there’s hope.
njambi_w: Client wants the logo “younger but also older”. So, 37. [photo lounge]
  > neema_kay: Same client? Same client.
hassan_ke: Free hour on Monday mornings for anybody over 60 who wants to walk round the pitch. Tea at the gate.
  > mzee_karis: Put me down. And two friends who talk a lot.
  > becky_chao: This is lovely, Hassan.
grace_moraa: My plant has a new leaf. I’ve told everybody at work. I’m telling you also. [photo balcony]
  > clara_nbo: Congratulations to the family 🌱
moses_kilonzo: The white van that always parks on two bays parked on one today. I took a moment.
kassim_m: Swahili dishes at my kitchen next week. You chop, I tell stories, we eat at two. [activity Swahili dishes at home]
  > clara_nbo: Booked! Which story do we get?
  > kassim_m: The one about the octopus and my aunt.
mercy_ke: Tenor mmoja amekosa mazoezi mara tatu. Mungu anaona, na mimi pia.
ngong_ramblers: Seven peaks, 19 people, one dog that wasn’t ours and finished first. [photo hillPath]
  > naomi_hikes: He had the best pace of all of you.
  > asha_w: He also ate my sandwich. Worth it.
chebet_ke: Reminder from the owner of six cars: the spare wheel needs air too. Ask me how I know. [photo carPark]
abdi_hoops: Kids at the court call me “coach”. I’m 24. I’ve never felt older or taller.
muthoni_reads: Currently reading three books, finishing none, recommending all.
tasha_ayuma: Buruburu to Lavington for training: two mats, one boda, and a lift from somebody’s dad. Love is logistics. [photo oneMotorbike]
omondi_ke: A passenger asked if I could go “a bit slower over the giraffes”. We went round them twice. [photo oneHelicopter]
ruth_akinyi: Somebody tipped me with a mango. A good mango. I’m thinking about it still.
  > joe_maina: You didn’t share.
  > ruth_akinyi: Correct.
sharon_ke: Court at nine, court at noon, court at six. Only the last one had a ball. [place kirichwa-tennis]
wambui_ke: Guest number two says the shower is “honest”. I’ll take it. [photo bedroom]
parklands_eagles: Training cancelled: pitch flooded, ducks winning 2–0.
  ^ collins_ke
eastleigh_united: We need a right back. Requirements: a right foot. And a back.
collins_ke: If your jog is slower than my walk, we can be friends.
`
