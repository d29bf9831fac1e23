title The Morning After the Lanterns
synopsis Something yellow has been washed up by the lighthouse. It isn't alone.
others Old Lady = lady_001

scene street_day Fenna Noemi Calira
music commu_day

- Seven in the morning. The town smells of wax. Somebody has tied a note to the theatre's door, with wool.
  Fenna face curious
  Noemi face surprised
  Calira face smile
Fenna: "Your lantern is sitting in my kitchen. It's had breakfast." And a lighthouse, drawn by a shaky hand.
  face surprised
  pose surprised
Noemi: It got past the current? With the bobble?
  face moved
  pose glad
Calira: Especially with the bobble. It's got the best steering of the whole fleet.
  face bright
  nod

scene park Noemi Fenna
music commu_heart
Old Lady: It knocked. At four o'clock. I live right behind the lighthouse, you see, where the wishes that nobody fetches come ashore.
  Noemi face surprised
  Fenna face moved
P: How many are there?
Old Lady: Since the island ferries stopped? A cellar full. I've dried them, and put them in order. One can't just throw somebody's wish away.
  Noemi face moved
  Fenna face surprised

choose
  We'll bring them back. -> back
  May we light them again? -> light

label back
Fenna: Who to? There aren't any names on them. Only what they wanted.
  face thinking
  pose think
Noemi: Then we'll have to ask everybody. "Excuse me, do you still want a horse?"
  face shy
label light
scene harbour Fenna Noemi Calira
  particles lights 0 1.6 -0.6
music commu_bloom
- In the evening they hang on the old hooks. Three hundred wishes, every one of them years late. People walk along below them with their heads back, and now and then, somebody stops.
  Fenna face smile
  Noemi face moved
  Calira face smile
shot Calira
Calira: Over there's a man who's been standing under the same lantern for ten minutes. I think he's just noticed that he got it.
  face moved
  push
shot Noemi
Noemi: Mine says "let nobody be cold". It's hanging next to one that says "a little more wool".
  face smile
  blush 1
  pose glad
  push
shot all
Fenna: Same time next year? I'll bring a spare harbour.
  face laugh
  pose cheer
result auto
