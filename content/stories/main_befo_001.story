title Four Hundred and Twelve
synopsis One evening, one inspector, and one seat that nobody can find.
others Odo = odo_001, Mr Brandt = brandt_001

wears Selka pr 1
wears Selka ex 1
wears Mirea pr 1
wears Mirea ex 1
wears Tovane pr 1
wears Tovane ex 1
scene lobby Mirea
music commu_day

- The roof is closed, the floor is dry, and the poster in the window has a date on it. Saturday. It also has a visitor.
  Mirea face curious
Mr Brandt: Brandt, Office for Vacant Buildings. This theatre has been vacant for eleven years, so I'm here to measure it for cars.
  Mirea face surprised
  Mirea pose surprised
P: It isn't vacant.
  Mirea face serious
  Mirea nod
Mr Brandt: How many people were in here last week?
  Mirea face troubled_smile
  Mirea pose think
Odo: One. He clapped.
  Mirea face relieved
Mr Brandt: I see. Four hundred and twelve seats, one clap. If every seat is taken on Saturday, it's a theatre. If not, it's a car park. A rather pretty one.
  Mirea face shocked
  Mirea pose sad
  shake camera 0.01 6 @80-110

scene hall Selka Mirea
music commu_comic
Selka: Three hundred and ninety-nine, four hundred... ten, eleven. {P}, we've got a problem. It's a very round problem with a hole in it.
  face serious
  pose serious
  Mirea face anxious
shot Selka
Selka: Four hundred and eleven. I've counted from the left, from the right and lying down. A seat has run away!
  face shocked
  pose hurry
shot all
Mirea: Seats don't run away, Selka. ...Do they?
  face troubled_smile
  pose think
Selka: This one did. Row M, seat nine. There are only four screws left, and they look lonely.
  face sad
  pose sad

choose
  Look for it in the boiler room. -> boiler 10 right
  Follow the smell of warm dust. -> boiler 5
  Ask who is missing, not what. -> who 15 right

label who
- Everybody looks round. Then everybody says it at the same time.
  Selka face surprised
  Mirea face surprised
Mirea: Where's Tovane?
  face curious
  Selka face scheming

label boiler
scene attic Tovane
music commu_dusk
- Between the boiler's pipe and the attic window, where it is warm all year, there's a red velvet seat. It isn't empty.
  Tovane eyes close
  Tovane face relieved
Tovane: ...I can hear you counting. I'm in row M, seat nine. Good evening.
  eyes close
  push
cast Selka Tovane Mirea
Selka: You unscrewed four hundred and twelve!
  face angry
  walk RUN_IN_LEFT
  pose angry
  Mirea walk IN_RIGHT
  Tovane eyes blink
  Tovane face surprised
Tovane: Somebody had to try it out. You can't ask people to sit on a thing for two hours that nobody has fallen asleep on.
  face bored
  pose relax
  Mirea face smile
shot Tovane
Tovane: It's a very good seat, by the way. It deserves somebody. They all do.
  face smile
  blush 1
  push
shot all
Mirea: Then we need four hundred and twelve somebodies. By Saturday. How do you invite people who've forgotten that we exist?
  face anxious
  pose sad
  Selka face thinking
  Selka pose think

choose timed
  We write to everybody. -> letters 5
  We go up on the roof. -> roof 15 right
  We sell the buckets. -> buckets 0 wrong

label buckets
Selka: The buckets are in the orchestra!
  face angry
  pose scold
jump folding
label letters
Tovane: I've seen how fast the post is. I overtook it once, asleep.
  face bored
  pose relax
jump folding
label roof
Mirea: On the roof? But there's nobody up there. Only wind, and... oh. Wind!
  face bright
  pose surprised
  push

label folding
music commu_bloom
- Odo finds a mountain of old programmes in the cellar. Selka works out the wings. By midnight they have folded four hundred and twelve comets.
  Selka pose enjoy
  Selka face bright
  Tovane face smile
  Mirea pose enjoy
  Mirea face smile

scene roof Mirea Tovane Selka
music commu_heart
Selka: Every comet has a number. Row, seat, and a drawing of where the toilets are.
  face bright
  pose greet
Tovane: And if it rains tomorrow?
  face thinking
  pose think
Mirea: Then they'll be boats.
  face smile
  pose relax
- Nobody has anything clever to say to that. Below them the whole town is switching off its lights, one window after another.
  Tovane face moved
  Selka face moved
shot Mirea
Mirea: I came up here on my first night, before I'd sung for anybody. I sang for the chimneys. They're a good audience, but they never clap.
  face shy
  pose shy
  push
shot all
Tovane: On three, then. Selka, count. You've earned it.
  face bold
  pose start
Selka: One. Two... Four hundred and twelve!
  face laugh
  pose cheer
  Mirea pose cheer
  Tovane pose glad
particles comets 0 2.2 -1
particles comets 0 2.8 0.4
- Paper everywhere. It sails over the harbour, over the market, in at open windows, and one lands on a desk in the Office for Vacant Buildings.
  shake camera 0.01 10 @0-40

scene wings Mirea
  Mirea wears 2
music commu_tense
- Saturday. Behind the curtain it sounds like the sea. Selka has run off to count it.
  Mirea face anxious
  Mirea pose sad
Mirea: {P}? My hands are cold, my knees are singing a different song, and I've forgotten how it begins.
  face anxious
  push
choose
  With a breath. -> breath 10
  "By the window..." -> window 20 right
  It begins when you do. -> you 15

label breath
Mirea: In... and out. That's all? That's already the first bar, isn't it?
  face relieved
jump curtain
label window
Mirea: ♪ By the window at night... ♪ You've remembered it. You were standing in a puddle, and you remembered it.
  face moved
  pose glad
jump curtain
label you
Mirea: Then nobody can be late. Not even me.
  face smile
  pose relax

label curtain
cast Selka Mirea Tovane
Selka: Four hundred and eleven! Four hundred and eleven, and row M, seat nine is empty!
  wears 2
  Tovane wears 2
  Tovane walk IN_RIGHT
  face shocked
  walk RUN_IN_LEFT
  Mirea face shocked
Tovane: Then we've got a whole evening to find out who it's for. Come on. I've slept enough.
  face bold
  pose start
  Selka face surprised
Mirea: {P}... please keep the door open. Just a little. Somebody may be late.
  face smile
  pose greet
  push
- The light goes out in the hall. Somewhere in the dark, four hundred and eleven people are holding their breath.
result auto
