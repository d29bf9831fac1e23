title Four Buckets
synopsis The first day, the first rain, and a roof with opinions of its own.
others Odo = odo_001

scene theatre_rain
music commu_dusk

- Monday, half past seven. The theatre has no audience, no poster in the window and, as it turns out, not much of a roof.

scene stage_wet
Odo: You'll be the new producer. I'm Odo. I keep the keys, the boiler and, in weather like this, the buckets.
P: How many buckets are there?
Odo: Four. How many leaks there are, we find out together.
music commu_day

cast Mirea
Mirea: Good morning! Oh... are you {P}? I'm Mirea. I practised bowing, but the stage is rather slippery.
  face bright
  walk IN_LEFT
  pose greet
  gaze camera
- She bows anyway, slides a good metre to the left, and stops with great dignity in front of a bucket.
  Mirea face shocked
  shake camera 0.02 12 @20-50
Mirea: ...And that was the choreography.
  face shy
  pose shy
  blush 2
  push

cast Mirea Tovane
Tovane: I'd give it a seven. The landing was honest.
  face bold
  walk IN_RIGHT
  Mirea blush 0
  Mirea face surprised
  Mirea pose idle
shot Tovane
Tovane: Tovane. I dance. Not here, not today, unless somebody teaches the rain to keep out of my way, {P}.
  face bored
  refuse @60

music commu_comic
shot all
- Plink. Plonk. Plink. Something small and cheerful is crawling between the buckets with a ladle.
  Mirea face curious
  Tovane face curious
cast Mirea Selka Tovane
Selka: Shh! Nobody move. That one's a C.
  come below
  face serious
  pose serious
  Tovane face exasperated
P: That one is a bucket.
shot Selka
Selka: It's a bucket in C, {P}! This one's an E, if you take out a spoon of water. And the big one is... <size=34>BONG</size>. We don't know yet.
  face bright
  pose enjoy
shot all
Mirea: Selka, you've been up since five for this?
  face troubled_smile
Selka: The rain has been up since four. I'm late.
  face serious
  pose idle

Odo: There's a man with a ladder who could come at noon. He'd close the roof. It's your decision, producer. Your first, I believe.
- All three look at you. So does Odo. The big bucket says bong.
  Mirea face anxious
  Selka face curious
  Tovane face thinking

choose
  Call the man with the ladder. -> ladder 5
  Ask Selka what the song needs. -> song 10 right
  Send everybody home until it's dry. -> home 0 wrong

label ladder
Odo: Noon it is. A sensible producer. We had one once, in spring.
Selka: Then we've got four and a half hours of free orchestra! Places, everyone!
  face laugh
  pose cheer
jump play

label home
Mirea: Home? But I've only just arrived. It took me three trains and most of my courage.
  face sad
  pose sad
P: ...Then we stay. All of us. Selka, how does it go?
  Mirea face moved
  Mirea pose idle
Selka: Like this! No... like <i>this</i>!
  face laugh
  pose cheer
jump play

label song
shot Selka
Selka: It needs... you're asking me? It needs somebody who sings, so that the rain has company.
  face moved
  pose shy
  push
shot all
Tovane: And somebody who isn't afraid of a wet floor. Fine. <b>Fine.</b> Hold my umbrella, {P}.
  face bold
  pose relax

label play
music commu_bloom
- Plink, plonk, plink. Selka conducts with the ladle. Mirea closes her eyes and finds the note that was missing.
  Selka face smile
  Selka pose enjoy
  Tovane pose enjoy
  Mirea eyes close
shot Mirea
Mirea: ♪ By the window at night I fold a sheet... ♪
  face smile
  pose serious
  push
shot all
- Tovane slides, on purpose this time, from one end of the stage to the other, and every splash is on the beat.
  Mirea eyes blink
  Tovane face bright
Selka: And now the big one! {P}, that's you! On three!
  face bright
  pose hurry

choose
  Bong. -> bong agree

label bong
sound se_lumeth bong
- It is, everybody agrees later, an excellent bong.
  shake camera 0.03 16 @0-30
  Mirea face laugh
  Mirea pose cheer
  Selka pose cheer
  Tovane face smile

scene hall Mirea
music commu_heart
- Then it is quiet. Even the rain takes a breath. In the last row somebody claps, slowly, with his gloves on.
  Mirea face surprised
Odo: Eleven years I've had these buckets. I never knew what they were for.
Mirea: Odo, are you crying?
  face troubled_smile
  pose think
Odo: It's the roof.
  Mirea face moved

scene stage_wet Mirea Selka Tovane
Tovane: So. A leak, four buckets and one person in the audience. Where do we go from here, {P}?
  face curious
  pose think
P: Up. We'll need a fifth bucket.
  Selka face laugh
  Selka pose cheer
  Tovane face smile
shot Mirea
Mirea: Then I'll practise the bow until then. On a dry floor.
  face smile
  pose greet
scene theatre Mirea Selka Tovane
- Outside, for the first time in a long while, somebody hangs a poster in the window. It is still wet.
  Mirea face moved
  Mirea pose glad
  Selka face bright
  Tovane face smile
result auto
