/** What two people have written to each other, the oldest first. */
export const PAIRS = [
  `
otieno_pitches: Morning Joe. The timer at Rhapta Road is an hour off again.
joe_maina: I saw it. The lights said good night at six.
otieno_pitches: Can you pass by before the evening games?
> joe_maina: At three. I’m bringing the long ladder.
joe_maina: Fixed. It was the clock, not the lamp.
otieno_pitches: You’re a treasure. Send me what the taxi was.
joe_maina: I walked. Buy me a soda.
`,
  `
mary_wambugu: The Saturday couple want doves.
meera_ke: How many?
mary_wambugu: They said “a feeling of doves”.
meera_ke: So, two.
mary_wambugu: The bougainvillea man comes on Thursday at ten.
> meera_ke: I’ll be there. Don’t let him near the pond.
`,
  `
naomi_hikes: Sankale, are you free to walk in front on Saturday?
sankale_o: Always. How many are we?
naomi_hikes: Nineteen so far. One is from Sweden and very polite to stones.
sankale_o: Good. The stones up there like that.
naomi_hikes: Tea or coffee for the last hill?
> sankale_o: You know the answer 😄
`,
  `
felix_ke: Pool table on Friday?
kevo_m: Yes! After six, I’m at work in Industrial Area.
felix_ke: Loser buys fries.
kevo_m: I still owe you fries from last time.
felix_ke: I keep a list.
`,
  `
mercy_ke: Grace! Choir is on Thursday at half past six, All Saints hall.
grace_moraa: I sing like a kettle.
mercy_ke: We need a kettle in the second row.
grace_moraa: Then I’m coming 😂
mercy_ke: Bring water and that laugh.
grace_moraa: Thank you for writing to me. I knew nobody here a month ago.
mercy_ke: Now you know forty people who can’t read notes.
`,
  `
faith_a: Samuel, the desk on Thursday comes to 1,400. Can you approve it?
sam_kiptoo: Is there coffee?
faith_a: There is.
sam_kiptoo: Then it’s a meeting. Approved.
`,
  `
wambui_ke: Lilian, sorry to ask, what do you write in the note for guests?
atieno_ke: How the shower works, where the milk is, and that the neighbour’s dog is called Biscuit.
wambui_ke: I don’t have a dog next door.
> atieno_ke: Then say where the sun comes up. People love that.
wambui_ke: He left five stars!!!
atieno_ke: I told you. It’s always the note.
`,
]
