/** The newest first. */
export const THREE_WEEKS_AGO = `
joy_kemunto: Sports day! I ran the teachers’ race in a skirt and came fourth out of four, with style. [photo runners]
  > tasha_ayuma: Style counts double.
abdi_hoops: My grandmother watched me play for the first time. After the match: “Why do you all want the same ball? Buy more.”
  > mercy_ke: She’s right and you know it.
  > halima_said: I’m using this at our next budget meeting.
omondi_ke: Fog at Wilson until ten. Six passengers, one pack of cards, and a pilot who now owes everybody lunch. [photo onePlane]
muthoni_reads: Our book club finished a book. All of us. The same one. #NairobiReads
  > grace_moraa: Which one? I want to join people like that.
  > muthoni_reads: Come on Thursday, we’re starting something short, to stay humble.
chege_rides: 45 km through the tea, and the only thing faster than us was a school bus full of advice. [activity Kikuyu tea farms, 45 km]
juma_nine: Manze hiyo pasi ya Asha jana ilikuwa na GPS.
  > asha_w: Na bado ulikosa 😭
neema_kay: A client wants a sign that says “No signs”. I love this job. @jacaranda_studio [photo studio]
rosie_adhis: My new chair collapsed with me in front of eleven customers. They clapped. Nobody helped, but they clapped. #NairobiEats
shiko_mwangi: Couldn’t sleep, so I ran. Met the bread van, three watchmen and a very serious cat. #KaruraRuns
juma_nine: If I say I’m five minutes away, I’m emotionally five minutes away.
  > vic_barasa: We start without you. Again.
eastleigh_united: Our goalkeeper got married on Saturday and still asked what the score was, during the vows.
  > linet_n: As he should.
  > mary_wambugu: I was there. The bride told him. 2–0.
kassim_m: Samaki wa kupaka, mkate wa mofa, na watu watano ambao walisema “hatuna njaa”. [photo restaurant]
becky_chao: Goggles on the forehead protect only the forehead. Thank you for coming to my class. [photo pool]
allan_ngugi: Our first paying customer is my aunt. She’s also our first complaint.
  > sharon_ke: Get it in writing. Aunts are dangerous.
kassim_m: Coconut rice is not “rice with a bit of coconut”. Sit down. Let’s talk. [photo kitchen]
  > clara_nbo: Sitting. Pen ready.
  > amina_ke: My coast side is cheering from the kitchen.
  > rosie_adhis: And what do you say about Nairobi pilau, Kassim?
  > kassim_m: I say nothing. I was raised well.
  > felix_ke: THE SHADE 😂
  > rosie_adhis: Saturday. My stall. You cook yours, I cook mine, people choose.
  > kassim_m: I’ll bring my own pot.
  > denno_m: I’ll paint the banner.
  > hillary_l: I’ll bring the appetite and two friends from Rongai, if the road agrees.
  > mzee_karis: I’ve judged chess, goats and one beauty contest. I’m available.
  > mercy_ke: The choir will sing for second helpings.
  > muthoni_reads: This is better than television.
  > rosie_adhis: Twelve o’clock. Come hungry. No phones in the sufuria.
  " kui_bakes: I’m on dessert. This city needs unity.
  ^ asha_w amina_ke denno_m joy_kemunto
njoki_ke: The wifi password was so long that two people became friends typing it. [photo lounge]
lulu_amani: Sunbird in the aloe, coffee in my hand, neighbour’s radio on the news. Two out of three. #BirdsOfNairobi [photo balcony]
dj_omosh: Sherehe ya jana ilianza na watu wanne na ikaisha na mtaa mzima. Asanteni Umoja! [photo concert]
  ^ felix_ke denno_m
priya_v: My serve hit the scoreboard and it changed to 15–0. I’ll allow it.
vic_barasa: Captain’s duties: pay for the pitch, bring the bibs, carry the water, be blamed. I love it. Don’t tell them.
  > asha_w: Too late, we can all read.
  > linet_n: Screenshot taken. Framing it.
steve_gitonga: Somebody in procurement ordered 500 pens. They’re all green. The auditors are going to have a party.
halima_said: Played on sand today because the hall was full. I’ll be finding it in my socks until I retire. [photo court]
denno_m: Unpopular opinion: the best seat in a mat is the one by the door. You get air, gossip and a job.
  > bram_wafula: And you hold everybody’s change.
  > eve_nyams: I once collected fare for a whole route and nobody questioned it.
joy_kemunto: Nimeuliza darasa “kinyume cha usiku ni nini?” Jibu: “token zimerudi.”
  > kelvin_kib: Huyo mtoto apewe scholarship.
  " njambi_w: Copywriter of the year, and she’s nine.
atieno_ke: Washed 14 pillowcases and found one earring, one love letter and a boarding pass to Kisumu. All returned. [photo bedroom]
sam_kiptoo: The gym card is paid by the company. The excuses are paid by me. [photo gym]
kevo_m: South B, who has a ladder? It’s for a ball. And a shoe. The shoe was for the ball.
  > mama_zuri: We have one. Come quickly, before my boys see it.
mwende_k: A patient’s grandson sang to the entire ward. Three people asked to stay another night.
coach_onyi: We have a goal with one post and a tree. The tree is better at assists. [photo pitch]
  > otieno_pitches: Two old goals are in my store at Kindaruma. Who has a pickup?
  > chebet_ke: I have a van and a free Sunday.
  > hassan_ke: I have paint.
  > coach_onyi: I have no words.
  > joe_maina: I have the key to the store.
  > coach_onyi: Sunday it is. The tree stays as substitute.
  " vic_barasa: This wall did more today than the whole county office in a year.
  ^ linet_n mwende_k
moses_kilonzo: Gari ndogo, dereva mkubwa, parking moja. Tumesaidiana kama familia. [place muthithi-parking]
naomi_hikes: Somebody asked if the tea on the last hill is included. The tea IS the hill.
fatma_sews: Sewing machine broke on Friday evening. The whole of Pangani heard me being patient.
felix_ke: I’ve been added to a family group named “Meeting about the other group”.
ngong_ramblers: River too high on the Tana, so nobody’s rafting, and everybody’s eating nyama instead. Safety first. [photo restaurant]
  > naomi_hikes: Money goes back to everyone today. The river says sorry.
grace_moraa: Bought avocados for today, tomorrow and Thursday. They had a meeting and all ripened at 4am.
  > sharon_ke: They’re a union.
ruth_akinyi: Leo nimefungua gate mara 212. Mkono wa kulia unaomba likizo.
kiprop_e: Young man passed me on the hill and said “sorry, mzee”. I’m 34. I passed him at the top and said nothing. That’s wisdom. [photo runners]
meera_ke: 300 chairs in, 300 chairs out, one left in the pond. We have questions. [photo garden]
chebet_ke: Please don’t eat fried fish in a rental car. Signed, a nose.
ian_ke: Therapist: what makes you happy? Me: when the lift is already there.
mary_wambugu: Today’s MC had lost his voice, so the grandmother took the microphone. We finished on time, for the first time in my career. [photo hall]
  > amina_ke: Book the grandmother for all of them.
mama_zuri: Mvua, foleni, mtoto amelala begani, na makanga amenipa kiti cha mbele bila kuulizwa. Mungu ambariki.
  > bram_wafula: Watu wazuri wako.
  ^ joy_kemunto grace_moraa
lavington_ladies: Bake sale for new bibs: 12 cakes, 11 customers, one Tasha.
  > tasha_ayuma: I regret nothing.
eve_nyams: Statistics lecturer says one in five students sleeps in class. I was the example.
hillary_l: Found a shortcut home. It’s longer, but there’s a cow you can greet. #Rongai [photo hillPath]
musyoka_ke: Headshots for a whole law firm. Nobody knew how to smile without charging for it. [place musyoka-photos]
  > sharon_ke: I felt that. Invoice follows.
collins_ke: Hot take: the warm-up is a sport.
  > parklands_eagles: For you it’s the whole season.
grace_moraa: Jirani ameniletea mboga kutoka kwa shamba lake la gunia. Balcony nzima ni sukuma. [activity Grow sukuma on a balcony]
asha_w: A boy at the bus stop gave me his umbrella, and said “just pass it on”. Passed it to a grandma at Sarit. It’s out there somewhere, working. #Nairobi
  > mzee_karis: Blue, with one bent rib? It’s in Langata. I gave it to a student.
  > eve_nyams: NO WAY. I gave it to a nurse in Kahawa West.
  > mwende_k: I have it. I HAVE IT. It’s drying in my hallway.
  > asha_w: I’m shaking. Mwende, pass it on!
  > mwende_k: Went to a man with a goat this morning.
  > hillary_l: There’s only one man with a goat on that route…
  > bram_wafula: Rongai sends greetings to the umbrella.
  > clara_nbo: I moved to the right city.
  " grace_moraa: I’m going out without an umbrella until it finds me.
  " lulu_amani: This umbrella has seen more of Nairobi than I have.
  ^ vic_barasa mercy_ke njambi_w faith_a meera_ke
moses_kilonzo: A driver thanked me by name. I’ve worn the badge the right way round since.
kelvin_kib: Turned it off and on again. It was the fridge. I’m a hero at home.
kasarani_striders: Twelve of us, one bottle of water, one hill named “Why”. See you next Wednesday. [photo runners]
clara_nbo: Ate ugali with a fork. A waiter came, took the fork away gently, and patted my shoulder.
  > bram_wafula: He saved you.
joe_maina: The lost-property box now has enough gloves for an octopus.
`
