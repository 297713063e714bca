/**
 * Kiswahili as it is spoken in Kenya, by the exact English text that a screen passes to `t`.
 * Clock times count from six: 9:00am is saa 3:00 asubuhi.
 */
export const SW: Readonly<Record<string, string>> = {
  // Signing in
  'asha@example.com or 0712 345 678': 'asha@example.com au 0712 345 678',
  'Access anything near you.': 'Pata chochote karibu nawe.',
  'Sign in': 'Ingia',
  'Enter your email, or a Kenyan mobile number.':
    'Weka barua pepe yako, au nambari ya simu ya Kenya.',
  Password: 'Nenosiri',
  'Forgot password?': 'Umesahau nenosiri?',
  'New to ZUVO? Create an account': 'Mgeni kwenye ZUVO? Fungua akaunti',
  'Email or phone': 'Barua pepe au simu',
  'Hide password': 'Ficha nenosiri',
  'Show password': 'Onyesha nenosiri',

  // Signing up
  'e.g. Asha Mwangi': 'k.m. Asha Mwangi',
  'asha@example.com': 'asha@example.com',
  'Enter your full name.': 'Weka jina lako kamili.',
  'Phone number is required.': 'Nambari ya simu inahitajika.',
  'Enter a valid Kenyan mobile number.': 'Weka nambari sahihi ya simu ya Kenya.',
  'Email is required.': 'Barua pepe inahitajika.',
  'Choose a stronger password.': 'Chagua nenosiri thabiti zaidi.',
  'At least 8 characters.': 'Angalau herufi 8.',
  'Use letters and at least one number.': 'Tumia herufi na angalau nambari moja.',
  'Don’t use your phone number.': 'Usitumie nambari yako ya simu.',
  'Don’t use your email name.': 'Usitumie jina la barua pepe yako.',
  'Too long.': 'Ni refu mno.',
  'Check your email': 'Angalia barua pepe yako',
  'Confirm your number': 'Thibitisha nambari yako',
  'We sent a 6-digit code to {to}. Not there? Check spam.':
    'Tumetuma msimbo wa tarakimu 6 kwa {to}. Hauonekani? Angalia spam.',
  'your email': 'barua pepe yako',
  'your phone': 'simu yako',
  'We sent a 6-digit code to {to}. M-Pesa payments and payouts use this number.':
    'Tumetuma msimbo wa tarakimu 6 kwa {to}. Utalipa na kulipwa kwa M-Pesa kupitia nambari hii.',
  'This email was added to another ZUVO account but never confirmed. We sent a code to {claim} — enter it to use this email.':
    'Barua pepe hii iliwekwa kwenye akaunti nyingine ya ZUVO lakini haikuthibitishwa. Tumetuma msimbo kwa {claim} — uweke hapa ili utumie barua pepe hii.',
  'Code from the email': 'Msimbo ulio kwenye barua pepe',
  'Not there? Check spam.': 'Hauonekani? Angalia spam.',
  'Create account': 'Fungua akaunti',
  'Change details': 'Badilisha maelezo',
  'Create your account': 'Fungua akaunti yako',
  'All fields are required. You need both a phone number and an email — you’ll sign in with either, plus your password.':
    'Jaza sehemu zote. Unahitaji nambari ya simu na barua pepe — utaingia kwa mojawapo, pamoja na nenosiri lako.',
  'Phone number *': 'Nambari ya simu *',
  '🇰🇪 Kenyan numbers for now — we’ll text a code to confirm it.':
    '🇰🇪 Nambari za Kenya kwa sasa — tutakutumia msimbo kwa SMS ili kuithibitisha.',
  'Email *': 'Barua pepe *',
  'For receipts, booking updates and resetting your password.':
    'Kwa risiti, taarifa za uhifadhi na kubadilisha nenosiri lako.',
  'Password *': 'Nenosiri *',
  Continue: 'Endelea',
  'I already have an account': 'Tayari nina akaunti',
  'Invite or promo code (optional)': 'Msimbo wa mwaliko au ofa (si lazima)',
  'From a friend, e.g. K7M2QX': 'Kutoka kwa rafiki, k.m. K7M2QX',
  'Get booking credit off your first booking.': 'Pata punguzo kwenye uhifadhi wako wa kwanza.',
  'Your code brought no credit': 'Msimbo wako haukuleta punguzo',
  'You can still enter a code in your profile, under “Invite friends”.':
    'Bado unaweza kuweka msimbo kwenye wasifu wako, chini ya “Invite friends”.',
  'Full name *': 'Jina kamili *',

  // A new password
  'Enter a valid email.': 'Weka barua pepe sahihi.',
  Code: 'Msimbo',
  '6-digit code': 'Msimbo wa tarakimu 6',
  '8+ characters with a letter and a number.': 'Angalau herufi 8, pamoja na nambari.',
  'Set your password': 'Weka nenosiri lako',
  'Reset your password': 'Badilisha nenosiri lako',
  'ZUVO now uses a password to sign in. Confirm it’s you with a code, then choose one.':
    'Sasa unaingia kwenye ZUVO kwa nenosiri. Thibitisha ni wewe kwa msimbo, kisha uchague nenosiri.',
  'We’ll send a code to your confirmed email, or by SMS to your phone.':
    'Tutatuma msimbo kwa barua pepe yako iliyothibitishwa, au kwa SMS kwenye simu yako.',
  'Send code': 'Tuma msimbo',
  'Code sent to {to} — check spam if it isn’t there in a minute.':
    'Msimbo umetumwa kwa {to} — angalia spam usipouona baada ya dakika moja.',
  'Code sent to {to}.': 'Msimbo umetumwa kwa {to}.',
  'If that account exists, we’ve sent it a code.': 'Ikiwa akaunti hiyo ipo, tumeitumia msimbo.',
  'Your email': 'Barua pepe yako',
  'Every account now has an email too.': 'Sasa kila akaunti ina barua pepe pia.',
  'New password': 'Nenosiri jipya',
  'Save password & sign in': 'Hifadhi nenosiri na uingie',
  'Reset & sign in': 'Badilisha na uingie',
  'Send a new code': 'Tuma msimbo mpya',
  'No email? Text me the code instead': 'Huna barua pepe? Nitumie msimbo kwa SMS',

  // Setting up the profile
  'Tell us about yourself': 'Tuambie kukuhusu',
  'Owners see your name when you book.': 'Wamiliki huona jina lako unapohifadhi.',
  'Area / neighbourhood': 'Eneo / mtaa',
  'e.g. Westlands': 'k.m. Westlands',
  'Email (optional)': 'Barua pepe (si lazima)',
  'Complete setup': 'Maliza',

  // Tabs
  Explore: 'Gundua',
  Bookings: 'Uhifadhi',
  Community: 'Jumuiya',
  Messages: 'Ujumbe',
  Profile: 'Wasifu',

  // Explore
  'Searching…': 'Inatafuta…',
  '1 result': 'Tokeo 1',
  '{n} results': 'Matokeo {n}',
  Search: 'Tafuta',
  '🏷️ Offers': '🏷️ Ofa',
  '🏷️ Offers near you': '🏷️ Ofa karibu nawe',
  Notifications: 'Arifa',
  'Notifications, {n} unread': 'Arifa, {n} hazijasomwa',
  'Search pitches, cars, venues, hikes, teams…': 'Tafuta viwanja, magari, kumbi, matembezi, timu…',
  Happening: 'Yanayojiri',
  Events: 'Matukio',
  Adventures: 'Safari',
  Classes: 'Madarasa',
  'No reviews here yet — showing nearest first.':
    'Bado hakuna maoni hapa — tunaonyesha ya karibu kwanza.',
  'Lowest day price first · peak times may cost more':
    'Bei nafuu ya siku kwanza · bei inaweza kupanda wakati wa shughuli nyingi',
  'Lowest hourly price first · peak times may cost more':
    'Bei nafuu ya saa kwanza · bei inaweza kupanda wakati wa shughuli nyingi',
  'Nothing nearby yet in {what}': 'Hakuna {what} karibu bado',
  'Try another category, or list your own space from your profile.':
    'Jaribu aina nyingine, au tangaza nafasi yako kupitia wasifu wako.',
  'Search this area': 'Tafuta eneo hili',
  All: 'Zote',

  // Sorting Explore
  Nearest: 'Karibu zaidi',
  Price: 'Bei',
  Rated: 'Ukadiriaji',

  // Offers of a listing
  Offers: 'Ofa',
  'Until {date}.': 'Hadi {date}.',
  'The discount comes off the rental at checkout. One offer per booking — you get the best one.':
    'Punguzo hutolewa kwenye bei ya kukodi unapolipa. Ofa moja kwa kila uhifadhi — unapata iliyo bora zaidi.',
  'First visit': 'Ziara ya kwanza',
  Launch: 'Uzinduzi',

  // Groups of listings
  Sports: 'Michezo',
  Cars: 'Magari',
  Parking: 'Maegesho',
  Workspaces: 'Ofisi',
  Venues: 'Kumbi',
  Stays: 'Malazi',
  Services: 'Huduma',

  // Categories of listings
  Studio: 'Studio',
  Pitch: 'Uwanja',
  Court: 'Korti',
  Pool: 'Bwawa la kuogelea',
  Gym: 'Gym',
  Car: 'Gari',
  Motorbike: 'Pikipiki',
  Van: 'Van',
  Truck: 'Lori',
  'Single bay': 'Nafasi moja',
  Compound: 'Ua wa maegesho',
  'Hot desk': 'Dawati la pamoja',
  'Dedicated desk': 'Dawati lako maalum',
  'Private office': 'Ofisi ya kibinafsi',
  'Meeting room': 'Chumba cha mikutano',
  Boardroom: 'Chumba cha bodi',
  Hall: 'Ukumbi',
  Garden: 'Bustani',
  Rooftop: 'Paa la jengo',
  Restaurant: 'Mkahawa',
  'Conference centre': 'Kituo cha mikutano',
  'Hotel ballroom': 'Ukumbi wa hoteli',
  'Church hall': 'Ukumbi wa kanisa',
  Marquee: 'Hema la sherehe',
  'Unique space': 'Mahali pa kipekee',
  Apartment: 'Fleti',
  House: 'Nyumba',
  'Private room': 'Chumba cha kibinafsi',
  Cottage: 'Kijumba',
  Hair: 'Nywele',
  Makeup: 'Vipodozi',
  Photography: 'Upigaji picha',
  Chef: 'Mpishi',
  Massage: 'Masaji',
  Training: 'Mazoezi',
  'Spa treatments': 'Huduma za spa',
  'Plane charter': 'Ndege ya kukodi',
  'Helicopter charter': 'Helikopta ya kukodi',

  // A listing
  'Book now if it’s free': 'Hifadhi sasa ikiwa iko wazi',
  'Book at least {time} ahead': 'Hifadhi angalau {time} mapema',
  'This is your listing': 'Hili ni tangazo lako',
  'This is how renters see it. Change prices, block times or pause it from your owner dashboard.':
    'Hivi ndivyo wateja wanavyoliona. Badilisha bei, funga nyakati au ulisimamishe kwa muda kwenye dashibodi yako ya mmiliki.',
  'Manage listing →': 'Simamia tangazo →',
  'Booked by enquiry': 'Huhifadhiwa kwa kutuma ombi',
  'Tell the venue about your event. They reply with a quote within 24 hours; accept it and pay with M-Pesa.':
    'Waeleze wenye ukumbi kuhusu tukio lako. Watakutumia bei ndani ya saa 24; ikubali na ulipe kwa M-Pesa.',
  'Day pass · {price} per person': 'Pasi ya siku · {price} kwa kila mtu',
  'Come any time it’s open that day and stay as long as you like. Check in once when you arrive.':
    'Njoo wakati wowote pakiwa wazi siku hiyo na ukae upendavyo. Jisajili mara moja unapofika.',
  'Buy a day pass →': 'Nunua pasi ya siku →',
  '{n}-visit pack · {price}': 'Kifurushi cha ziara {n} · {price}',
  'Use within {days} days, one visit a day.': 'Tumia ndani ya siku {days}, ziara moja kwa siku.',
  'Save {pct}% on day passes.': 'Okoa {pct}% ukilinganisha na pasi za siku.',
  'Buy a pack →': 'Nunua kifurushi →',
  'Pick-up day': 'Siku ya kuchukua',
  'Choose a time': 'Chagua wakati',
  Today: 'Leo',
  Tomorrow: 'Kesho',
  'By the day': 'Kwa siku',
  'By the hour': 'Kwa saa',
  'Pick-up 9:00am · return by 9:00am after {n} days':
    'Chukua saa 3:00 asubuhi · rudisha kabla ya saa 3:00 asubuhi baada ya siku {n}',
  'Pick-up 9:00am · return by 9:00am the next day':
    'Chukua saa 3:00 asubuhi · rudisha kabla ya saa 3:00 asubuhi kesho yake',
  '{n} days': 'Siku {n}',
  '1 day': 'Siku 1',
  'Closed this day — pick another.': 'Pamefungwa siku hii — chagua nyingine.',
  'No free times that day — try another.': 'Hakuna nafasi siku hiyo — jaribu nyingine.',
  Now: 'Sasa',
  FULL: 'IMEJAA',
  YOURS: 'YAKO',
  'Held for you: {when}': 'Umeshikiliwa: {when}',
  'Pay now': 'Lipa sasa',
  '{n} left': 'Zimebaki {n}',
  Duration: 'Muda',
  '{n} hrs': 'Saa {n}',
  '1 hr': 'Saa 1',
  'A day never costs more than {price} — book longer and the day price kicks in.':
    'Siku moja haizidi {price} — ukihifadhi saa nyingi, unalipa bei ya siku.',
  '{price} for the day, however many hours you book.':
    '{price} kwa siku, hata ukihifadhi saa ngapi.',
  'Day pass · {price}': 'Pasi ya siku · {price}',
  'per {place}': 'kwa kila {place}',
  'The whole day, opening to closing — come and go as you like. Fees included.':
    'Siku nzima, tangu kufunguliwa hadi kufungwa — ingia na utoke upendavyo. Ada zimejumuishwa.',
  'Book the whole day instantly — opening to closing. For guests, set-up or anything else, send an enquiry.':
    'Hifadhi siku nzima papo hapo — tangu kufunguliwa hadi kufungwa. Kwa wageni, maandalizi au jambo lingine, tuma ombi.',
  'Monthly membership · {price}': 'Uanachama wa mwezi · {price}',
  '30 days from the day you choose — the {place} is yours for the month. Check in once a day.':
    'Siku 30 kuanzia siku utakayochagua — {place} ni yako kwa mwezi mzima. Jisajili mara moja kwa siku.',
  'Closed for pick-up or return then — pick another day.':
    'Pamefungwa wakati wa kuchukua au kurudisha — chagua siku nyingine.',
  'That runs past closing time. Pick a shorter booking or another time.':
    'Muda huo unapita saa ya kufunga. Chagua muda mfupi zaidi au wakati mwingine.',
  'That time isn’t available. Pick another slot.': 'Wakati huo haupatikani. Chagua mwingine.',
  'no deposit': 'bila amana',
  '+ refundable deposit': '+ amana inayorudishwa',
  'incl. fees': 'pamoja na ada',
  'standard rate — varies by time, pick one': 'hubadilika kwa wakati, chagua mmoja',
  'pick a start time': 'chagua wakati wa kuanza',
  'Your price — renters pay ZUVO’s fees on top': 'Bei yako — wateja hulipa ada za ZUVO juu yake',
  'varies by time — pick one': 'hubadilika kwa wakati — chagua mmoja',
  'Manage →': 'Simamia →',
  'Request a quote →': 'Omba bei →',
  'Send enquiry →': 'Tuma ombi →',
  'Book now →': 'Hifadhi sasa →',

  // Reviewing a booking
  '{offer} offer: −{amount} off the rental (from the owner)':
    'Ofa ya {offer}: −{amount} kwenye bei ya kukodi (kutoka kwa mmiliki)',
  'Offer ({pct}% off, from the owner)': 'Ofa (punguzo la {pct}%, kutoka kwa mmiliki)',
  'incl. ZUVO & protection fees': 'pamoja na ada za ZUVO na za ulinzi',
  'Your booking': 'Uhifadhi wako',
  'Booking for': 'Unahifadhi kwa ajili ya',
  'Just me': 'Mimi tu',
  'Your squad gets an “Are you in?” poll for this game.':
    'Kikosi chako kitaulizwa “Utacheza?” kwa mechi hii.',
  'YOU PAY': 'UNALIPA',
  Hide: 'Ficha',
  'How this is calculated': 'Jinsi bei ilivyopatikana',
  Surcharges: 'Nyongeza',
  'Platform fee ({pct} + rounding)': 'Ada ya jukwaa ({pct} + kukadiria)',
  Protection: 'Ulinzi',
  'You pay': 'Unalipa',
  'What you pay is rounded up to the next KES 50; the difference is part of the platform fee.':
    'Unacholipa hupandishwa hadi KES 50 inayofuata; tofauti hiyo ni sehemu ya ada ya jukwaa.',
  'Your score band: {band}': 'Kiwango cha alama zako: {band}',
  'protection is higher for new or lower-score renters. It drops as you complete bookings.':
    'ada ya ulinzi ni ya juu kwa wateja wapya au wenye alama za chini. Hupungua kadiri unavyokamilisha uhifadhi.',
  '+ Refundable deposit': '+ Amana inayorudishwa',
  'Held, not spent — returned after a clean return.':
    'Inashikiliwa tu, haitumiki — unarudishiwa ukirejesha bila tatizo.',
  'CANCELLATION POLICY': 'SERA YA KUGHAIRI',
  'Full rental refund until {when}': 'Ukighairi kabla ya {when}, unarudishiwa bei yote ya kukodi',
  'Platform fee ({platform}) and protection fee ({protection}) are non-refundable if you cancel — even early.':
    'Ada ya jukwaa ({platform}) na ada ya ulinzi ({protection}) hazirudishwi ukighairi — hata mapema.',
  'Platform and protection fees are non-refundable if you cancel — even early.':
    'Ada za jukwaa na za ulinzi hazirudishwi ukighairi — hata mapema.',
  '{amount} booking credit applied (off ZUVO’s fee)':
    'Salio la uhifadhi la {amount} limetumika (kwenye ada ya ZUVO)',
  'PAY WITH': 'LIPA KWA',
  Card: 'Kadi',
  'Visa or Mastercard on Paystack’s secure page. Card fee {fee} added — {total} in all.':
    'Visa au Mastercard kwenye ukurasa salama wa Paystack. Ada ya kadi {fee} inaongezwa — jumla {total}.',
  'Verify your identity': 'Thibitisha utambulisho wako',
  'Vehicles need a verified ID before your first rental — it takes about 2 minutes.':
    'Kabla ya kukodi gari mara ya kwanza, kitambulisho chako lazima kithibitishwe — huchukua kama dakika 2.',
  'Verify my ID →': 'Thibitisha kitambulisho changu →',
  'ID in review': 'Kitambulisho kinakaguliwa',
  'Our team is checking your ID — we’ll notify you, then you can book.':
    'Timu yetu inakagua kitambulisho chako — tutakujulisha, kisha utaweza kuhifadhi.',
  'Driving licence in review': 'Leseni ya udereva inakaguliwa',
  'Add your driving licence': 'Ongeza leseni yako ya udereva',
  'Our team is checking it — we’ll notify you, then you can book.':
    'Timu yetu inaikagua — tutakujulisha, kisha utaweza kuhifadhi.',
  'Needed once before your first car rental — one photo of your licence.':
    'Inahitajika mara moja tu, kabla ya kukodi gari mara ya kwanza — picha moja ya leseni yako.',
  'Add my licence →': 'Ongeza leseni yangu →',
  'Verify your ID first.': 'Thibitisha kitambulisho chako kwanza.',
  'Add your driving licence first.': 'Ongeza leseni yako ya udereva kwanza.',
  'Your ID is still being checked.': 'Kitambulisho chako bado kinakaguliwa.',
  'Your driving licence is still being checked.': 'Leseni yako ya udereva bado inakaguliwa.',
  'Pick who to split with.': 'Chagua mtakaogawana malipo.',
  'Confirm & pay': 'Thibitisha na ulipe',
  'Send for approval · {amount}': 'Omba idhini · {amount}',
  'Book & charge {company} {amount}': 'Hifadhi na utoze {company} {amount}',
  'Confirm & pay {amount} →': 'Thibitisha na ulipe {amount} →',
  'Confirm & pay {amount} by card →': 'Thibitisha na ulipe {amount} kwa kadi →',
  'Confirm · {name} pays {amount}': 'Thibitisha · {name} analipa {amount}',
  'Your slot is held while you pay on the card page.':
    'Nafasi yako inashikiliwa unapolipa kwenye ukurasa wa kadi.',
  'Paid straight from the company wallet — no M-Pesa prompt.':
    'Hulipwa moja kwa moja kutoka kwa pochi ya kampuni — bila ombi la M-Pesa.',
  'Your slot is held for 10 minutes while you pay.':
    'Nafasi yako inashikiliwa kwa dakika 10 unapolipa.',
  'Your slot is held while it’s paid or approved.':
    'Nafasi yako inashikiliwa hadi ilipwe au iidhinishwe.',

  // Paying
  'Slot released': 'Nafasi imeachiliwa',
  'Payment wasn’t completed in time, so the slot was released. You have not been charged.':
    'Malipo hayakukamilika kwa wakati, kwa hivyo nafasi imeachiliwa. Hujatozwa pesa.',
  'Not approved': 'Haijaidhinishwa',
  'Whoever was asked to pay hasn’t approved it, so the slot was released. Nobody has been charged.':
    'Aliyeombwa kulipa hajaidhinisha, kwa hivyo nafasi imeachiliwa. Hakuna aliyetozwa pesa.',
  'Choose another time': 'Chagua wakati mwingine',
  'TOTAL TO PAY': 'JUMLA YA KULIPA',
  '{company} pays the other {amount}': '{company} inalipa {amount} zilizobaki',
  'Pay in another way': 'Lipa kwa njia nyingine',
  'Slot held until {time}': 'Nafasi inashikiliwa hadi {time}',
  'Slot held for {time}': 'Nafasi inashikiliwa kwa {time}',
  'Payment didn’t go through': 'Malipo hayakufaulu',
  'M-Pesa didn’t complete the payment. You haven’t been charged.':
    'M-Pesa haikukamilisha malipo. Hujatozwa pesa.',
  'Your slot is still held until {time}.': 'Nafasi yako bado inashikiliwa hadi {time}.',
  'Your slot is still held for {time}.': 'Nafasi yako bado inashikiliwa kwa {time}.',
  'Try again': 'Jaribu tena',
  'Pay from a different number': 'Lipa kwa nambari nyingine',
  'Check your phone': 'Angalia simu yako',
  'Enter your M-Pesa PIN in the prompt sent to {to}.':
    'Weka PIN yako ya M-Pesa kwenye ombi lililotumwa kwa {to}.',
  'Didn’t get it? Resend prompt': 'Hujalipata? Tuma ombi tena',
  'Pay with M-Pesa': 'Lipa na M-Pesa',
  'Pay with M-Pesa instead': 'Badala yake, lipa na M-Pesa',
  'Paying with M-Pesa': 'Unalipa na M-Pesa',
  'Paying by card': 'Unalipa kwa kadi',
  Change: 'Badilisha',
  'Use my ZUVO wallet': 'Tumia pochi yangu ya ZUVO',
  '{balance} available — {amount} goes towards this booking.':
    'Una {balance} — {amount} zitalipia uhifadhi huu.',
  '{balance} available — {amount} goes towards your ticket.':
    'Una {balance} — {amount} zitalipia tiketi yako.',
  '{balance} available — {amount} goes towards this ticket.':
    'Una {balance} — {amount} zitalipia tiketi hii.',
  '{amount} from your ZUVO wallet ✓': '{amount} kutoka kwa pochi yako ya ZUVO ✓',
  'Pay the rest with M-Pesa': 'Lipa kilichobaki na M-Pesa',
  'Pay the rest with M-Pesa below.': 'Lipa kilichobaki na M-Pesa hapa chini.',
  'Pay by card': 'Lipa kwa kadi',
  'Visa or Mastercard, on Paystack’s secure page. Card fee {fee} (the card company’s charge) — {total} in all.':
    'Visa au Mastercard, kwenye ukurasa salama wa Paystack. Ada ya kadi {fee} (inayotozwa na kampuni ya kadi) — jumla {total}.',
  'Refunds go to your ZUVO wallet. The card fee is refunded only if the host cancels.':
    'Pesa zikirudishwa, zinaingia kwenye pochi yako ya ZUVO. Ada ya kadi hurudishwa tu mwenye mahali akighairi.',
  'Finish on the card page': 'Maliza kwenye ukurasa wa kadi',
  'Enter your card on the secure page. We’ll confirm the booking as soon as the payment goes through.':
    'Weka kadi yako kwenye ukurasa salama. Tutathibitisha uhifadhi mara tu malipo yatakapofaulu.',
  'Open the card page again': 'Fungua tena ukurasa wa kadi',
  'Waiting for approval': 'Inasubiri idhini',
  'Prompt goes to {to}': 'Ombi litatumwa kwa {to}',
  'Pay from a different M-Pesa number': 'Lipa kwa nambari nyingine ya M-Pesa',
  'Change number': 'Badilisha nambari',
  'The M-Pesa prompt timed out. Try again.': 'Muda wa ombi la M-Pesa umeisha. Jaribu tena.',
  'Pay {amount} with M-Pesa': 'Lipa {amount} na M-Pesa',
  'Pay {amount} from my wallet': 'Lipa {amount} kutoka kwa pochi yangu',
  'Pay {amount} by card': 'Lipa {amount} kwa kadi',
  '{name} pays': '{name} analipa',
  '{name} pays {amount}': '{name} analipa {amount}',
  'Card details go to Paystack, never to ZUVO':
    'Taarifa za kadi huenda kwa Paystack, kamwe si kwa ZUVO',
  wallet: 'pochi',
  'Paid straight from the company — no M-Pesa prompt':
    'Hulipwa moja kwa moja na kampuni — bila ombi la M-Pesa',
  'Paid once your company approves it': 'Hulipwa kampuni yako ikiidhinisha',
  'Paid from your ZUVO wallet': 'Hulipwa kutoka kwa pochi yako ya ZUVO',
  'Paid securely with M-Pesa': 'Malipo salama kwa M-Pesa',
  'held by ZUVO until your booking is done': 'hushikiliwa na ZUVO hadi uhifadhi wako ukamilike',
  // Why a payment failed
  'The card was declined': 'Kadi imekataliwa',
  'Not enough money on M-Pesa': 'Pesa hazitoshi kwenye M-Pesa',
  'Top up your M-Pesa (or use Fuliza), then try again. You haven’t been charged.':
    'Ongeza pesa kwenye M-Pesa yako (au tumia Fuliza), kisha ujaribu tena. Hujatozwa pesa.',
  'Payment cancelled': 'Malipo yameghairiwa',
  'The M-Pesa prompt was cancelled on your phone. You haven’t been charged.':
    'Ombi la M-Pesa lilighairiwa kwenye simu yako. Hujatozwa pesa.',
  'M-Pesa declined the payment': 'M-Pesa imekataa malipo',
  'M-Pesa didn’t accept this payment — often not enough balance or a limit reached. Check your M-Pesa SMS, then try again. You haven’t been charged.':
    'M-Pesa haikukubali malipo haya — mara nyingi salio halitoshi au umefikia kikomo. Angalia SMS ya M-Pesa, kisha ujaribu tena. Hujatozwa pesa.',
  'Wrong M-Pesa PIN': 'PIN ya M-Pesa si sahihi',
  'The PIN entered wasn’t correct. Try again — you haven’t been charged.':
    'PIN uliyoweka si sahihi. Jaribu tena — hujatozwa pesa.',
  'Couldn’t reach your phone': 'Simu yako haikupatikana',
  'Make sure your phone is on with network, then try again.':
    'Hakikisha simu yako imewashwa na ina mtandao, kisha ujaribu tena.',
  'The prompt timed out': 'Muda wa ombi umeisha',
  'The M-Pesa prompt wasn’t answered in time. Try again.':
    'Ombi la M-Pesa halikujibiwa kwa wakati. Jaribu tena.',
  'No answer from M-Pesa': 'M-Pesa haijajibu',
  'We didn’t hear back from M-Pesa. If you got an M-Pesa confirmation SMS, contact ZUVO support with it — otherwise try again.':
    'Hatujapata jibu kutoka kwa M-Pesa. Ikiwa umepata SMS ya M-Pesa ya kuthibitisha malipo, itume kwa huduma kwa wateja ya ZUVO — la sivyo, jaribu tena.',
  'M-Pesa had a problem': 'M-Pesa imepata hitilafu',
  'Safaricom couldn’t process the payment right now. Try again in a minute.':
    'Safaricom haikuweza kushughulikia malipo kwa sasa. Jaribu tena baada ya dakika moja.',
  'Couldn’t send the prompt': 'Ombi halikutumwa',
  'We couldn’t send the M-Pesa prompt. Check the number and try again.':
    'Hatukuweza kutuma ombi la M-Pesa. Angalia nambari na ujaribu tena.',

  // Bookings
  'Venue and charter enquiries': 'Maombi ya kumbi na ndege za kukodi',
  'Planning an event?': 'Unapanga hafla?',
  'Ask venues for a quote ›': 'Uliza kumbi bei ›',
  'Venue & charter enquiries': 'Maombi ya kumbi na ndege za kukodi',
  'Quotes, changes and history': 'Bei, mabadiliko na historia',
  Upcoming: 'Zijazo',
  'Live now': 'Zinaendelea',
  Completed: 'Zilizokamilika',
  'No-show': 'Wasiofika',
  Cancelled: 'Zilizoghairiwa',
  Disputed: 'Zenye mgogoro',
  Hosting: 'Kama mwenyeji',

  // Sponsors of a team's game
  'Ask someone to pay 🙌': 'Omba mtu alipe 🙌',
  '{paid} paid by sponsors · {left} left': '{paid} imelipwa na wafadhili · imebaki {left}',
  'A parent, a supporter or a local business can chip in any amount by M-Pesa — no app needed. You pay whatever is left.':
    'Mzazi, shabiki au biashara ya karibu anaweza kuchangia kiasi chochote kwa M-Pesa — bila programu. Wewe unalipa kinachobaki.',
  'Slot held until {time} while the link is open. If it isn’t fully paid by then, sponsors get their money back.':
    'Nafasi imeshikiliwa hadi {time} kiungo kikiwa wazi. Isipolipwa yote kufikia wakati huo, wafadhili watarudishiwa pesa zao.',
  'Share the link again': 'Tuma kiungo tena',
  'Stop taking sponsor payments': 'Acha kupokea michango ya wafadhili',
  'Get a sponsor link': 'Pata kiungo cha wafadhili',
  'Help us pay for our game{at} 🙌 Chip in any amount by M-Pesa — no app needed: {url}':
    'Tusaidie kulipia mechi yetu{at} 🙌 Changia kiasi chochote kwa M-Pesa — bila programu: {url}',

  // Inviting friends
  '{first} invited you to ZUVO.': '{first} anakualika ZUVO.',
  'Book pitches, gyms, cars, stays and services in Nairobi — pay by M-Pesa.':
    'Kodisha viwanja, gym, magari, sehemu za kukaa na huduma Nairobi — lipa kwa M-Pesa.',
  'Use my code {code} for {welcome} off your first booking.':
    'Tumia code yangu {code} upate {welcome} punguzo kwenye booking yako ya kwanza.',
}
