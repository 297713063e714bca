/** The newest first. */
export const FOUR_WEEKS_AGO = `
mercy_ke: Started the week with a hymn and a flat tyre. Sang the second verse to the mechanic.
otieno_pitches: Rhapta Road is green again. Eleven weeks of watering, and one very disappointed goat. [photo pitch]
  > hillary_l: Not the same goat. I asked.
allan_ngugi: Our office plant has resigned.
nadia_p: Badminton is chess at 300 km/h, with more apologising. [place lenana-badminton]
rosie_adhis: Mandazi at 6, chai at 6:05, gossip at 6:10. Come early, it finishes. #NairobiEats
  > ruth_akinyi: Which finishes, the mandazi or the gossip?
  > rosie_adhis: The gossip never finishes, my dear.
kevo_m: Niaje wasee, nani ako na charger ya aina ile nyembamba? Niko hapa South B nikiishi kwa 3%.
abdi_hoops: Somebody stole the net from our hoop and left a better one. I don’t understand crime any more. [photo court]
wanjiku_n: Zawadi asked what I was good at, at school. I said “waiting for the bus”. She wrote it down.
steve_gitonga: To whoever parked a lorry on my flower bed: it was one of ours. Meeting at nine.
  > faith_a: I’ll bring the flowers.
shiko_mwangi: Running with a cold is called “a walk”. #NairobiRuns
sankale_o: A zebra stood in the road like it was waiting for a matatu. We waited with it. [photo hillPath]
  > denno_m: Its paint job is better than most.
hillary_l: Nduthi man aliniambia “boss, shika imani”. Nilishika imani na mabega yake pia. #Rongai
kassim_m: Cardamom in the tea, cardamom in the rice, cardamom in my beard. A good Friday.
dj_omosh: Choirs sang on Saturday, I played on Sunday, my neighbours moved on Monday. [activity Choirs of Nairobi]
eve_nyams: Group project: six names, two people, one me.
  > joy_kemunto: It prepares you for life.
linet_n: New gloves smell like confidence.
  > juma_nine: Old ones smell like the 2022 season.
  > linet_n: They’re in a museum now. In a bag. In another bag.
fatma_sews: If you bring me a photo of a dress, please also bring me the budget of the person in the photo.
  > amina_ke: 😂😂 I feel attacked
abdi_hoops: Court iko free, mpira iko ndani, mbogi iko wapi? [place wood-avenue-basketball]
collins_ke: Somebody said “let’s run to the windmills” and nobody stopped him, and he was me. [photo runners]
mzee_karis: They’ve put benches in the Arboretum that face each other. At last somebody has understood benches. [photo garden]
mwende_k: Off for three days. Plan: bed, soup, bed, call my mother, bed.
chege_rides: A man in a suit on a delivery bike overtook me uphill, on the phone, eating a maize cob. I’ve retired. [photo riders]
  > kiprop_e: I know him. He doesn’t even train.
njoki_ke: Free coffee for whoever fixes the printer. It’s been three weeks. It’s a lot of coffee now. [photo lounge]
  > kelvin_kib: It was not plugged in.
  > njoki_ke: How do you take it?
sankale_o: Ng’ombe walikuwa barabarani, watalii walikuwa kwa gari, na kila upande ulipiga picha.
grace_moraa: Moved to Ngong Road, and the first person to greet me was a parrot. He knows a lot of words. I know fewer friends than he does.
  > mercy_ke: You’ve got one here! Choir on Thursdays, no talent needed.
  > hassan_ke: And walking football on Mondays.
  > lulu_amani: And birds. But not that parrot, I know that parrot.
  > grace_moraa: I love this place already 😭
  ^ clara_nbo
sharon_ke: Learned to say no at work today. They said “okay”. That was IT? All these years?
omondi_ke: Kilimanjaro came out for four minutes at breakfast. Everybody stopped buttering. [photo onePlane]
kui_bakes: Recipe says “fold gently”. My whole personality says otherwise. [photo kitchen]
coach_onyi: Three of my boys shared one pair of boots in one match. Substitutions took a while.
fatma_sews: Kitenge kimebaki kidogo, tumbo la bwana harusi limeongezeka. Niombeeni.
hassan_ke: The 6am group has asked for music. The 6am neighbours have asked for peace. I’m the United Nations. [photo gym]
  > dj_omosh: I can do quiet benga.
  > hassan_ke: There’s no such thing.
tasha_ayuma: Umpire blew the whistle and his tooth came out. Play on, he said. Legend.
atieno_ke: Guest asked if the rooster has an off button. I said yes, it’s called Sunday lunch. [photo cottage]
becky_chao: Seven swimmers, six caps, five lanes, one teacher. Partridge optional. [place parklands-pool]
kevo_m: I’ve found a barber who doesn’t talk. We’ve been happy together for twelve minutes.
shiko_mwangi: Mbio za asubuhi, chai ya maziwa, na jua la Kasarani. Maisha ni haya. [photo runners]
  > kasarani_striders: Jumatano usikose!
njambi_w: New brief: “make it go viral, but quietly”.
bram_wafula: The rain on a mabati roof is the best album of the year, again.
  ^ dj_omosh mzee_karis
vic_barasa: Rovers are looking for a second goalkeeper. Not because of Linet. Because of Linet’s holiday. #MpakaRovers
  > linet_n: Nobody replaces me. They only keep my goal warm.
priya_v: Lesson one was free. Lesson two was learning why.
halima_said: Draw against Lavington. Nobody happy, everybody proud, one ball in a tree. [photo court]
  > lavington_ladies: The ball is still there. It has a nest now.
ian_ke: Nilienda gym kuuliza bei. Nimeumwa na miguu siku tatu. [place brookside-gym]
chebet_ke: A tourist asked why all cars here are white. Madam, they were other colours before the dust.
denno_m: Somebody wrote “wash me” on a mat, and somebody else wrote “bathe yourself first”. Literature. #Nairobi
musyoka_ke: I photograph food, but I have to wait until it’s cold. This is my tragedy. [photo restaurant]
felix_ke: Tried intermittent fasting. Between lunch and the other lunch.
ngong_ramblers: First-timers’ walk: eleven new faces, two blisters, and one person who said “is that all?” at hill number two. It wasn’t. [photo camp]
  > asha_w: That person was me and I take it back.
chebet_ke: Kuendesha gari Nairobi ni maombi yenye indicator.
hillary_l: Bought a helmet for the boda. The boda man says it suits me. I wear it at home now. #Rongai
lulu_amani: Two kites over Uhuru Park fighting for one sausage. The sausage seller has taken sides. #BirdsOfNairobi
ian_ke: My team at work has “flat hierarchies”. We’re all equally lost.
mama_zuri: Little footballers on Saturday: 22 children, one ball, zero positions, full joy. [activity Little footballers]
  > coach_onyi: That’s the only tactic I believe in.
joy_kemunto: Marked 44 essays on “My best day”. Thirty-one were about food. I’m proud of this generation.
kelvin_kib: I told my mother I work in the cloud. She asked if I have a jacket.
  > clara_nbo: Do you?
parklands_eagles: Team photo! Two had their eyes closed, one had his boots on the wrong feet, and Felix is a blur. Perfect. [photo clubhouse]
amina_ke: Wedding leftovers, day three. The fridge and I are on first-name terms.
meera_ke: A couple who met at one of our weddings got married here today. I cried into the flower budget. [photo marquee]
  > mary_wambugu: I seated them next to each other on purpose. You’re welcome.
  > musyoka_ke: And I’ve got the photo of the moment they met!!
  > meera_ke: STOP. Print it. I’m paying.
  > njambi_w: I need tissues in this office.
  ^ atieno_ke wambui_ke sharon_ke
juma_nine: Coach said “visualise the goal”. I visualised lunch. We all have goals.
clara_nbo: Day one in Nairobi. Lost one bag, found three people who helped me look for it, and one of them has invited me for dinner. [photo apartments]
  > kassim_m: Karibu sana. The dinner is at two. It’s a long lunch.
  > rosie_adhis: Karibu! Come hungry.
  > sankale_o: Karibu. We have hills.
  > muthoni_reads: Karibu! We have books.
  > denno_m: Karibu. Never sit behind the driver.
  > clara_nbo: Asante!! (I practised that one.)
`
