title Four Buckets
synopsis The first day, the first rain, and a roof with opinions of its own.
others Odo

music commu_day
wait @0-30

- Monday, half past seven. The theatre has no audience, no poster in the window and, as it turns out, not much of a roof.
Odo: You'll be the new producer. I'm Odo. I keep the keys, the boiler and, in weather like this, the buckets.
P: How many buckets are there?
Odo: Four. How many leaks there are, we find out together.

sound se_system decide
Mirea: Good morning! Oh... are you {P}? I'm Mirea. I practised bowing, but the stage is rather slippery.
  face 2
  nod
- She bows anyway, slides a good metre to the left, and stops with great dignity in front of a bucket.
Mirea: ...And that was the choreography.
  face 3
  blush 1
Tovane: I'd give it a seven. The landing was honest.
  face 2
Tovane: Tovane. I dance. Not here, not today, unless somebody teaches the rain to keep out of my way, {P}.
  refuse

music commu_comic
- Plink. Plonk. Plink. Something small and cheerful is crawling between the buckets with a ladle.
Selka: Shh! Nobody move. That one's a C.
  face 4
P: That one is a bucket.
Selka: It's a bucket in C, {P}! This one's an E, if you take out a spoon of water. And the big one is... <size=34>BONG</size>. We don't know yet.
  face 2
Mirea: Selka, you've been up since five for this?
Selka: The rain has been up since four. I'm late.

Odo: There's a man with a ladder who could come at noon. He'd close the roof. It's your decision, producer. Your first, I believe.
- All three look at you. So does Odo. The big bucket says bong.

choose
  Call the man with the ladder. -> ladder 5
  Ask Selka what the song needs. -> song 10 right
  Send everybody home until it's dry. -> home 0 wrong

label ladder
Odo: Noon it is. A sensible producer. We had one once, in spring.
Selka: Then we've got four hours and a half of free orchestra! Places, everyone!
  face 4
jump play

label home
Mirea: Home? But I've only just arrived. It took me three trains and most of my courage.
  face 5
P: ...Then we stay. All of us. Selka, how does it go?
Selka: Like this! No... like <i>this</i>!
  face 4
jump play

label song
Selka: It needs... nobody's ever asked me that. It needs somebody who sings, so that the rain has company.
  face 3
Tovane: And somebody who isn't afraid of a wet floor. Fine. <b>Fine.</b> Hold my umbrella, {P}.
  face 2

label play
music commu_bloom
- Plink, plonk, plink. Selka conducts with the ladle. Mirea closes her eyes and finds the note that was missing.
Mirea: "Hush now, the sky is only tuning up..."
  eyes close
- Tovane slides, on purpose this time, from one end of the stage to the other, and every splash is on the beat.
Selka: And now the big one! {P}, that's you! On three!

choose
  Bong. -> bong agree

label bong
sound se_system adv_correct
- It is, everybody agrees later, an excellent bong.
- Then it is quiet. Even the rain takes a breath. In the last row somebody claps, slowly, with his gloves on.
Odo: Eleven years I've had these buckets. I never knew what they were for.
Mirea: Odo, are you crying?
  face 5
Odo: It's the roof.

Tovane: So. A leak, four buckets and one person in the audience. Where do we go from here, {P}?
P: Up. We'll need a fifth bucket.
Mirea: Then I'll practise the bow until then. On a dry floor.
  face 2
- Outside, for the first time in a long while, somebody hangs a poster in the window. It is still wet.
result auto
