title The Knitted Lantern
synopsis Harbour night: three idols, one wish too many, and a lantern that can't burn.
others Old Lady = lady_001

scene harbour
  particles lights 0 1.6 -0.6
music commu_dusk

- Once a year the town used to put its wishes on the water. Tonight it does again. One lantern each, one wish each, and all of them past the lighthouse by midnight.
  pan harbour_half harbour
scene harbour Calira Noemi Fenna
  particles lights 0 1.6 -0.6
music commu_day
Fenna: I've got the tunnel lamp, the spare lamp, and a lamp in case the lamps go out. Nobody gets lost tonight!
  face laugh
  pose cheer
Calira: We're on a pier, Fenna. It only goes in one direction.
  face smile
  pose relax
Fenna: That's what they said about the coal cellar.
  face scheming
  pose greet
shot Noemi
Noemi: I've made mine myself. It took a week. Please don't laugh.
  face shy
  pose shy
  push
shot all
- She holds it up. It is round, yellow and warm, and it has a bobble on top.
  Noemi hold lantern on
  Calira face surprised
  Fenna face surprised
Calira: Noemi... did you knit a lantern?
  face curious
  pose think
Noemi: Paper tears so easily. I thought, if it's somebody's wish, it ought to have something on.
  face smile
  Fenna face moved

choose
  Will it float? -> float 15
  What do you wish for? -> wish 10
  It's the best one here. -> best 20 right

label float
Noemi: ...Oh.
  face shocked
Fenna: We'll put a bottle in it! Ships do the same!
  face bright
  pose greet
jump launch
label wish
Noemi: If I say it, it drops a stitch.
  face shy
jump launch
label best
Noemi: You're only saying that. ...Would you say it again?
  face moved
  blush 2

label launch
music commu_heart
- Hundreds of lights drift out. Noemi's is the last one, a bit lower in the water than the others, like somebody wading in a jumper.
  Noemi face anxious
  Noemi hold lantern off
  Noemi pose sad
  Calira face smile
Old Lady: Forty-six years I've come here. Always the same wish. It's never made it past the lighthouse. There's a bad current, you see.
  Noemi face sad
  Fenna face curious
P: What was the wish?
Old Lady: That someone would ask me that.
  Calira face moved
  Noemi face crying
  Fenna face crying

music commu_tense
- Then the wind turns. It goes over the water like a hand over a candle. One after another, all the lights go out.
  background harbour_half @20
  background harbour_dark @60
  clear lights
  shake camera 0.03 14 @0-50
  Calira face shocked
  Noemi face shocked
  Fenna face serious
Fenna: Nobody move. This is what I'm for.
  face serious
  pose serious
shot Fenna
Fenna: Out there, left of the buoy. One's still on. It's yellow, and it's... is it wearing a bobble?
  face surprised
  pose surprised
  push
shot all
Noemi: It can't go out. I put Fenna's spare lamp inside. Because I was afraid it might be cold.
  face surprised
  pose hurry

choose timed
  Swim, Calira! -> swim 20 right
  Call it back. -> call 5
  Sing, so that the boats find it. -> sing 15

label call
Fenna: Heeeere, lantern! Good lantern!
  face bright
  pose hurry
Calira: Hold my shoes. This'll go quicker.
  face bold
  pose start
jump swim2
label sing
Noemi: ♪ Lantern, lantern, over the bay... ♪
  face serious
  pose serious
Calira: Keep singing. I'll follow it back.
  face bold
  pose start
jump swim2
label swim
Calira: Three minutes without breathing. I only need two.
  face bold
  pose start

label swim2
- A splash, hardly any bigger than a fish's. They count. Noemi has stopped breathing, too, out of politeness.
  Calira walk RUN_OUT_LEFT
  Noemi face anxious
  Fenna face anxious
cast Noemi Fenna
- And then the yellow light begins to move. It goes from one dark lantern to the next, and behind it they wake up, all of them, one after another.
  background harbour_half @40
  background harbour @120
  particles lights 0 1.6 -0.6
  Noemi face moved
  Fenna face bright
Fenna: She's lighting them! She's taking the whole lot past the lighthouse!
  face laugh
  pose cheer
- In front, where the current is worst, an old paper lantern with forty-six years of patience goes round the corner and is gone.
  Noemi face moved
  Noemi pose glad
Old Lady: ...Well. Now I'll have to think of a new one.

scene harbour Fenna Calira Noemi
  particles lights 0 1.6 -0.6
music commu_heart
Calira: It's a very good lantern. It kept my hand warm all the way.
  face smile
  pose relax
Noemi: You're soaked! Here, I've got a scarf. And another. And this was going to be a lighthouse, but you can wear it.
  face troubled_smile
  pose hurry
  Calira face surprised
  Fenna face smile
P: And your wish, Noemi?
- She looks at the two of them, who are arguing about who gets the sleeve, and at the old lady, who's holding the wool.
  Noemi face smile
shot Noemi
Noemi: It was: "Let nobody be cold tonight." I think I'll do it again next year. It seems to work if you help a little.
  face smile
  pose glad
  push
result auto
