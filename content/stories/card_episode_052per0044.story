title Please Wipe Your Feet
synopsis Perrin's been given a doormat. She doesn't know where it goes.

wears Perrin pr 1
wears Perrin ss 1
scene wings Perrin
music commu_comic

- For the anniversary all the others have put their money together. It's a doormat. It's brown, and it says "Home" on it.
  Perrin face puzzled
Perrin: Thanks, everybody. It's... flat.
  face troubled_smile
  pose shy
- She rolls it up, and ties it on top of her rucksack. It takes four seconds. She's very good at that.
  Perrin face smile
P: It's meant to be put down, Perrin.
Perrin: Sure. Where?
  face curious

choose
  In front of your door. -> door
  Wherever you like. -> like

label door
Perrin: I've tried. I stepped over it. Then I stood in my room, and thought: and now I'm in. It was spooky.
  face troubled_smile
jump round
label like
Perrin: That's not a direction, {P}.
  face sulking

label round
wipe station Perrin
music commu_day
- She tries it at the station. Sixteen people wipe their feet on it, and get into a train.
  Perrin face thinking
wipe beach Perrin
music commu_day
- She tries it on the beach. The tide wipes its feet on it.
  Perrin face laugh
  Perrin pose enjoy
wipe roof Perrin
music commu_night
- She tries it on the roof. In the morning there's a cat lying on it. The cat doesn't see a problem.
  background roof_day @80
  Perrin face bored
Perrin: I've slept in three hundred and twelve places. I can sleep anywhere. I just can't... do it twice.
  face sad
  pose sad
  push

scene wings Perrin
  Perrin wears 2
music commu_tense
- Saturday, the great evening. The others have already gone on. She's standing in the wings in her great gown. The rucksack's leaning against the wall.
  Perrin face anxious
- Between the wings and the stage there's a strip on the floor, where it gets light. It's as wide as a step. She's walked over it two hundred times.
  Perrin face curious
P: Perrin? What are you doing? That's your music!
- She's untied the string. She rolls it out, exactly there, on the edge of the light. She pulls one corner straight.
  Perrin face smile
  push
choose
  Wipe your feet. -> feet agree
label feet
music commu_heart
- Left. Right. Properly, at the sides as well. Out there they've already played the first four bars twice.
  Perrin face moved
Perrin: Hi. I'm home.
  face bright
  pose cheer glad
- It's been lying there ever since. Everybody who goes on stage wipes their feet. The singers do it. Odo does it. Even the cat does it, but she's got her reasons.
  Perrin face laugh
result auto
