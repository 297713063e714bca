/**
 * Who else works at Mwamba Freight, by department: name, area, how they look on their photo if they
 * have one, what they book there, by the names in `before/habits.ts`, and what they tell of
 * themselves.
 */
export const FREIGHT = `
# Operations
Wycliffe Barongo | Upper Hill      | short  | bay room       | Knows where every lorry is. Not his keys.
Hadija Omar      | South C         | scarf  | bay pool yoga  | Night shift. Good morning is when I say so.
Joel Muriithi    | Embakasi        | cap    | desk           | Containers, corners, crosswords.
Sheila Chepngeno | Langata         | braids | room yoga      | I speak to Mombasa more than to my mother.
Edwin Otiende    | Umoja           | short  | bay            | Has never met a queue at Malaba he liked.
Lydia Kerubo     | Kasarani        | bun    | yoga           | Plans routes. Gets lost in malls.
Mohamud Hassan   | Eastleigh       | kofia  | bay gym        | Four languages, all of them on the phone.

# Road
Fredrick Wekesa  | Kitengela       | cap    | lorry          | 400,000 km. Two songs.
Boniface Muli    | Mlolongo        | bald   | bay gym        | I brake for goats.
Salim Bakari     | Embakasi        | kofia  | bay            | Mombasa by breakfast, if you eat late.
Jacinta Wanza    | Athi River      | braids | lorry pool     | Yes, I drive it. Yes, backwards too.
Elkana Rono      | Rongai          | short  | gym            | Kampala and back, and back again.
Moses Ekai       | Ruiru           |        |                | Turkana first, then the rest of the map.
Peterson Njuguna | Limuru          | cap    | bay            | Fog is a colour.
Hamisi Juma      | Mlolongo        | short  |                | Sleeps anywhere that has a handbrake.
Agnes Mutheu     | Syokimau        | bun    | gym            | My lorry is cleaner than your kitchen.
Dickson Lelei    | Kitengela       | short  |                | Weighbridges fear me.
Japheth Simiyu   | Kangemi         | bald   | lorry          | Thirty years without a scratch. Nobody ask March.

# Workshop
Cosmas Musembi   | Industrial Area | grey   | bay            | If it rattles, leave it with me. If it doesn’t, worry.
Raphael Odera    | Donholm         | cap    | gym            | Tyres. People think it’s simple.
Violet Nanjala   | Buruburu        | afro   | gym            | Electrics. The smoke is supposed to stay inside.
Kennedy Maingi   | Pipeline        | short  |                | Gearboxes by day, boda by evening.
Zakayo Langat    | Kahawa West     |        |                | Apprentice. Holds the torch, moves the torch.

# Sales
Charity Gathoni  | Kileleshwa      | long   | desk room pool | Sells what Operations has to drive.
Dan Ouma         | Kilimani        | short  | bay room court | Coffee with everybody who owns a warehouse.
Anita Desai      | Parklands       | long   | desk yoga      | Tea, flowers, and whatever else wilts.
Brenda Achola    | Ngong Road      | braids | desk court     | I answer before it rings.
Timothy Kiplagat | Lavington       | short  | bay            | Uganda desk. Says webale to everyone.

# Finance
Esther Nyokabi   | Thika Road      | bun    | yoga           | Your receipt is missing. Yes, yours.
Gideon Mutinda   | South B         | short  | desk           | Spreadsheets with feelings.
Oscar Baraza     | Langata         | short  | bay            | Rounds down. Always down.
Naima Abdalla    | South C         | scarf  | yoga pool      | Fuel cards. I know about the detour.

# People
Catherine Wangui | Kilimani        | afro   | room yoga      | Hired half of them. Apologises for two.
Victor Mokua     | Ruaka           | short  | court          | First aid, last word.
Pauline Atemo    | Kawangware      | scarf  |                | Tea at ten. At ten, not about ten.

# Front desk
Jecinta Moraa    | Kibera          | braids | yoga           | Mwamba Freight, good morning, please hold.
Ibrahim Guyo     | Eastleigh       | cap    |                | I open the gate. Sometimes I close it.
Lucy Wairimu     | Kikuyu          | bun    | desk           | Parcels, plants, passwords.
`
