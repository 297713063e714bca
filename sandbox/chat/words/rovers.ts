/**
 * What Mpaka Rovers have written to each other in three months, the oldest first. A line with ">"
 * answers the last one without.
 */
export const ROVERS = `
vic_barasa: Karibuni. New season, new group, same knees.
juma_nine: Who made the last group so quiet?
linet_n: You. You left your phone in a matatu.
juma_nine: It was a good matatu though
asha_w: Hi all! Victor said you need a left foot?
vic_barasa: Everybody, this is Asha. She scored against us in Kilimani.
> linet_n: I remember. I still see it when I close my eyes.
asha_w: Sorry 😅
linet_n: Don’t be. Do it to others now.
juma_nine: Welcome! Rule one: I take the penalties.
vic_barasa: Rule one is that we’re on time.
juma_nine: Rule two then
vic_barasa: Thursday, 6pm, Mpaka Road. KES 250 each.
asha_w: In
linet_n: In
juma_nine: In if the boss releases me
vic_barasa: Tell the boss it’s medical.
juma_nine: It will be, after I play
linet_n: Who has the green bibs?
asha_w: What do they look like?
linet_n: Green once. Now they’re a memory of green.
vic_barasa: They’re in my car. Don’t ask what else is in my car.
juma_nine: My jacket?
vic_barasa: Your jacket. Since March.
juma_nine: I’ve been cold since March
asha_w: Is there parking on a Thursday?
> vic_barasa: Behind the petrol station, or Muthithi Road if you come after six.
linet_n: I come on foot. No parking, no stress.
juma_nine: I come late. No stress either
vic_barasa: Good game everybody. Five goals, four of them ours, one of them Juma’s own.
juma_nine: It took a deflection off my talent
linet_n: I shouted “LEAVE IT”.
juma_nine: I heard “LOVE IT”
asha_w: 😂😂😂
asha_w: My legs are gone. Does it get better?
> linet_n: No, but you stop noticing.
vic_barasa: Ice and water. And no chips at midnight.
juma_nine: Define midnight
vic_barasa: Next Thursday again? Same place.
asha_w: Yes!
linet_n: Yes, but I have a night bus at ten.
juma_nine: Where to?
linet_n: Bungoma. My sister’s wedding.
vic_barasa: Congratulations!! Bring cake.
linet_n: Four hundred guests. There will be no cake.
asha_w: Four hundred 😳
linet_n: That’s the small version.
juma_nine: I’m free that weekend, if they need a striker
linet_n: They need somebody to carry chairs.
juma_nine: I’m not free that weekend
vic_barasa: Who goes in goal while Linet is away?
juma_nine: Not me
asha_w: Not me
vic_barasa: So me. With these hands.
linet_n: Gloves are in the blue bag. Please respect them.
vic_barasa: I’ll speak to them politely.
linet_n: How was it?
asha_w: Well…
juma_nine: We don’t talk about it
vic_barasa: 7–2.
linet_n: For us?
vic_barasa: The gloves did their best.
linet_n: I’m never going to a wedding again.
juma_nine: Victor dived the wrong way on a goal kick
vic_barasa: The sun was in my eyes.
asha_w: It was 8pm
linet_n: I’m crying on a bus full of people 😂
linet_n: Wedding photos are here. My uncle danced for six hours.
asha_w: That dress! Who made it?
linet_n: A lady in Pangani. She finished the sleeves at 11pm.
juma_nine: Is that a cow on the dance floor?
linet_n: He was invited.
vic_barasa: Training plan: Tuesday running, Thursday playing, Saturday lying down.
juma_nine: I can start with Saturday
asha_w: Tuesday where?
vic_barasa: Arboretum gate, 6am.
juma_nine: There’s a 6 in the morning as well?
linet_n: I’ll come. I’m awake anyway, my neighbour has a rooster.
asha_w: I’ll bring bananas
vic_barasa: That’s the spirit.
asha_w: I’m at the gate. Where is everybody?
linet_n: Two minutes. The rooster overslept.
vic_barasa: Parking.
juma_nine: I’m there in spirit
vic_barasa: Your spirit owes us three laps.
asha_w: 4 km! I’m alive!
linet_n: A monkey took the bananas.
asha_w: He looked me in the eyes while he did it
vic_barasa: He was faster than all of us. Should we sign him?
juma_nine: Does he take penalties?
vic_barasa: No.
juma_nine: Then he’s in
vic_barasa: We have a friendly with a bank on Friday. They have matching socks.
linet_n: Then we’ve lost already.
asha_w: I have matching socks. I mean, with each other.
juma_nine: I have socks
vic_barasa: Friday 7pm, School Lane, seven-a-side. Who knows two more people?
asha_w: My colleague Baraka plays. He says he’s “okay”.
linet_n: People who say “okay” are always good.
juma_nine: I say I’m great
linet_n: Exactly.
vic_barasa: Baraka is in. Timothy too, from my old school.
asha_w: Baraka asks if there’s a uniform
vic_barasa: Something green and some hope.
juma_nine: Rain 🌧️ Are we still on?
vic_barasa: It’s a pitch, not a sofa. We’re on.
linet_n: My gloves float.
asha_w: I’m under the roof with the bank people. They’re nice! They have biscuits.
vic_barasa: Don’t take the biscuits. It’s a trick.
juma_nine: I took the biscuits
vic_barasa: 4–4. What a match.
linet_n: Baraka is not “okay”. Baraka is a problem for others.
asha_w: I told him. He said “okay”.
juma_nine: I’d like to thank the biscuits for my second goal
vic_barasa: The bank wants a rematch. They’ve asked for our “terms”.
linet_n: Biscuits.
asha_w: Biscuits.
juma_nine: Two kinds
vic_barasa: Money corner: the pitch was 3,500, seven people, 500 each. Juma, I’m looking at you.
juma_nine: I paid with goals
vic_barasa: The app says otherwise.
juma_nine: Sent ✅
vic_barasa: A miracle.
asha_w: Sent too
linet_n: Sent, with a tip for the captain’s patience.
vic_barasa: ❤️
asha_w: Should we have a name on the shirts?
linet_n: Our own or nicer ones?
juma_nine: NINE
vic_barasa: That’s your number.
juma_nine: It’s also my name, emotionally
asha_w: I know somebody at a studio in Westlands who prints.
vic_barasa: Ask for a price. A sad one, so that they pity us.
asha_w: 850 each with name and number, if we’re ten
linet_n: We’re seven and a monkey.
vic_barasa: 950 for seven then?
asha_w: 900. I smiled.
vic_barasa: Smile more often, treasurer.
asha_w: Wait, am I the treasurer?
linet_n: You said a number. That’s how it works here.
juma_nine: I once said “tactics” and had to draw arrows for a month
vic_barasa: They were all pointing at you.
juma_nine: It was good tactics
vic_barasa: Sizes please.
linet_n: M
asha_w: S
juma_nine: L, but it should look like M
vic_barasa: XL. Don’t comment.
linet_n: Nobody said anything, captain.
juma_nine: I typed something and deleted it
asha_w: They’re printed!! Look at the wall tomorrow 💚
linet_n: Mine says LINNET.
asha_w: Noooo
linet_n: It’s a bird. I looked it up. I’m keeping it.
juma_nine: Mine says JUMA NINE 9. That’s a lot of nine
vic_barasa: Mine fits. That’s all I’ll say.
vic_barasa: Serious thing: Timothy went over on his ankle last night. Doctor says three weeks.
asha_w: Oh no! Does he need anything?
linet_n: I can bring food on Sunday.
juma_nine: I’ll bring my speaker and my conversation
linet_n: Hasn’t he suffered enough?
vic_barasa: He says thank you, and yes to the food.
asha_w: I’ll do his shopping on Saturday, I pass there anyway
vic_barasa: You people. I’m lucky.
juma_nine: Write that on a shirt
vic_barasa: Timothy has eaten two lunches and is asking for his phone charger back, Juma.
juma_nine: Which one is his?
linet_n: How many do you have?
juma_nine: It’s complicated
asha_w: Who’s watching the final at mine on Saturday? I have a big screen and small chairs.
linet_n: Me! I’ll bring samosas.
vic_barasa: My wife says I’m coming. I think she wants the house.
juma_nine: I’ll come early
vic_barasa: Who are you and what have you done with Juma?
juma_nine: There are samosas
asha_w: Lift is broken, it’s the sixth floor. Think of it as Tuesday training.
juma_nine: I’m on the third floor, tell my mother I love her
linet_n: The samosas and I have arrived.
vic_barasa: What a penalty shoot-out. My heart.
asha_w: My neighbours wrote me a letter. It says “same”.
linet_n: The keeper. THE KEEPER. I’ve watched it eleven times.
juma_nine: I’d have scored
linet_n: You’d have hit the moon.
juma_nine: With power though
vic_barasa: Next: Kileleshwa Lions want to play us in Westlands. Two weeks.
asha_w: Are they good?
vic_barasa: They have a physio.
linet_n: We have bananas.
juma_nine: Had
vic_barasa: So extra training on Monday. Who can?
linet_n: After seven
asha_w: After seven is good
juma_nine: I’ve got a class on Mondays
vic_barasa: What class?
juma_nine: Cooking
asha_w: JUMA. That’s lovely!
juma_nine: It’s chapati. They’re round-ish
linet_n: Bring them on Thursday. For science.
juma_nine: I made twelve
vic_barasa: I’ve just eaten four. Changing my opinion of this man.
asha_w: They’re soft!! What’s the secret?
juma_nine: You rest the dough. Like me
linet_n: I take back eleven percent of what I’ve said.
vic_barasa: Lions tomorrow. Sleep. Water. No stairs for Asha.
asha_w: I live on the sixth floor
vic_barasa: Then sleep at the bottom.
linet_n: I’ve ironed my gloves. Don’t ask.
juma_nine: I’m leaving home now
linet_n: It’s tomorrow.
juma_nine: I know. I’m learning
vic_barasa: 1–1. I’m proud. Their physio asked who our coach is.
asha_w: What did you say?
vic_barasa: I said “bananas”.
linet_n: That save with my face is going on my CV.
> asha_w: Are you OK? It was really loud.
linet_n: I can smell colours, otherwise fine.
vic_barasa: Linet, if you have a headache tomorrow you see a doctor. Not a question.
linet_n: Yes, captain.
linet_n: Doctor says all good, and that the nose was “already like this”.
juma_nine: Doctor is a hero
linet_n: Doctor is off the list.
vic_barasa: Lights went out at Mpaka Road, so we’re at Kindaruma this week. Same time.
asha_w: Which gate?
> linet_n: The blue one. The green one has a dog with opinions.
juma_nine: I met the dog
vic_barasa: And?
juma_nine: We don’t share the same opinions
asha_w: Running 10 minutes late, the road is a river 🌊
linet_n: I’m a boat.
vic_barasa: We’ll warm up slowly. Like, very slowly.
juma_nine: I’m already there
vic_barasa: Is this the future?
asha_w: Did anybody find a grey water bottle?
linet_n: With a sticker of a goat?
asha_w: Yes!
linet_n: It’s at mine. The goat is fine.
juma_nine: Birthday on Sunday, by the way. Mine. No pressure
vic_barasa: How old?
juma_nine: Nine
linet_n: That explains a lot.
asha_w: Cake or chapati?
juma_nine: Somebody else’s chapati, for once
vic_barasa: Sunday, four o’clock, Parklands. Everybody brings one thing that’s round.
linet_n: A ball.
asha_w: A cake!
vic_barasa: My stomach.
juma_nine: You people made me cry in front of my cousins
asha_w: Happy birthday, Nine 💚
linet_n: The cake looked like a rugby ball, but with love.
juma_nine: I’ve eaten love for three days
vic_barasa: Eastleigh United have written. They want us, away, on a Saturday.
linet_n: They’re the loud ones?
vic_barasa: They have a drum.
asha_w: Can we have a drum?
juma_nine: I have two buckets
vic_barasa: We have two buckets.
vic_barasa: Who has a car for Saturday?
asha_w: I can take three
vic_barasa: I take four, and the jacket.
juma_nine: It’s warm now, keep it
linet_n: I’ll sit with the buckets.
asha_w: Leaving Westlands at 2, so be at Sarit at 1:50
vic_barasa: Juma: 1:30.
juma_nine: I can read the messages above
vic_barasa: That’s why there’s a 1:30.
asha_w: Juma is here. It’s 1:25. I’ve taken a photo for the archive.
linet_n: Frame it.
vic_barasa: Everybody in. Traffic on Jogoo Road, we go round.
juma_nine: Has anybody seen my boots
linet_n: No.
asha_w: No…
vic_barasa: In my car. Next to the jacket.
juma_nine: I love that car
vic_barasa: THREE – TWO. I have no voice left.
asha_w: LAST KICK!!!!
linet_n: I’ve saved things today that I didn’t even see.
juma_nine: Two goals. Can somebody tell the papers
vic_barasa: Their captain gave us tea afterwards. Good people. Return leg at ours.
asha_w: They let me play the drum 🥁
linet_n: We heard, Asha. We all heard.
vic_barasa: Pitch fee for Saturday: their treat. We pay next time.
juma_nine: I like this system
vic_barasa: Tuesday run? Rain says no, captain says yes.
linet_n: Knees say no.
asha_w: I say Wednesday
vic_barasa: Wednesday it is. Democracy.
juma_nine: What did I vote?
vic_barasa: You were asleep. It counted as a yes.
linet_n: There’s a girl in Kayole who carried her own goalposts to training. I’m giving her my old gloves.
asha_w: I saw that post! I had to sit down.
vic_barasa: Let’s take the whole team to one of her games.
juma_nine: I’ll bring the buckets
linet_n: 🥹
vic_barasa: Also: giving blood at the hospital on Friday. Who’s coming?
asha_w: Me
linet_n: Me
juma_nine: I faint
vic_barasa: We know. They’ve reserved you two beds.
juma_nine: I didn’t faint!!!
asha_w: He sat down very suddenly
linet_n: With his eyes closed.
juma_nine: I was thinking
vic_barasa: Proud of all of you. Juice is on me.
asha_w: Does anyone want my second ticket for the hike?
> linet_n: What time does it start?
asha_w: 6:30 at the gate
linet_n: I’ve changed my mind about nature.
juma_nine: Does the hike come to us?
vic_barasa: Go, Asha. Send a photo from the top.
asha_w: Top of hill number four. There are seven. They told me seven. I didn’t listen.
linet_n: 😂 drink water!
juma_nine: Come back, we need a left side
asha_w: I’m back. A dog ate my sandwich. Best day of the month.
vic_barasa: Parklands Eagles have challenged us. Friendly, five-a-side, soon.
linet_n: Collins’ team? Ian’s in it. He scored with his nose once.
juma_nine: Respect
vic_barasa: I’ve said yes. I’ll send the time when the pitch is booked.
asha_w: New lights at Mpaka Road are on, I walked past. You can see everything now.
juma_nine: Everything?
linet_n: Yes, Juma. Also your defending.
`
