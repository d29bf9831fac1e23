title Two Poppy Seed Rolls
synopsis Hikari has gone to the baker's at five in the morning. In her great gown.

scene cafe_night Hikari
wears Hikari ss 1
music commu_day

others Baker
Baker: Two poppy seed... good heavens!
  Hikari face bright
Hikari: Good morning! Two poppy seed rolls, please! And one for the dress!
  face laugh
  pose greet
- Apart from the baker, only the bread was up. Now nobody's yawning. There's no room left to. The train goes out through the door, and round the corner.
  Hikari face smile
P: Hikari, that's for the finale. It's got two thousand spangles on it.
Hikari: I know! But nobody gets to see it in the mornings, {P}! In the evening there are a thousand lamps on it! Where's the surprise in that?
  face curious
  pose think

choose
  You'll get crumbs on it. -> crumbs
  And what does it think? -> think

label crumbs
Hikari: Then the sparrows will come along on Saturday!
  face laugh
jump sun
label think
Hikari: It's never been up this early! It's terribly excited! Feel!
  face moved

label sun
music commu_heart
- Then the sun comes over the roof of the fish market. It looks in at the shop window. It finds the dress.
  background cafe @60
  Hikari face surprised
- Nobody says a word. It's running up the walls like honey, over the bread, over the baker's tired face, and yours. It's green and gold in here, like the inside of a tree.
  Hikari face moved
  Hikari pose dress
  push
Baker: ...That's on the house.
  Hikari face bright
Hikari: Write this down for the blog, please! "It works without electricity!"
  face laugh
  pose cheer glad
result auto
