title What Grew Behind
synopsis On the last night, all five of them go up at once.

scene stage Mebuki Odile Perrin
music commu_heart
wears Odile ss 1
wears Mebuki ss 1
wears Perrin ss 1
- The applause is over, and nobody has gone home. Behind the fifth curtain, there is a sixth. It's very small.
Perrin: It's the size of a handkerchief. I could take it along in my pocket.
  face curious
  pose think
Odile: One opens a curtain. One doesn't pocket it. ...It's sweet, though.
  face shy
  pose relax
Mebuki: It's a seedling. They all were, once. Even the big red one.
  face moved
  pose glad
shot Mebuki
Mebuki: If somebody waters it, and is patient, there will be a theatre around it one day. With seats, and a Producer.
  face smile
  pose enjoy
  push
shot all
P: Where do we put it?
Perrin: By the window! It should see where it could go.
  face bright
  pose greet
Odile: By the stage. It should hear how it's done.
  face bold
  pose serious
- They put it by the door, where it gets a little of both. In the morning, it has grown a tassel.
  Mebuki face laugh
  Odile face surprised
  Perrin face laugh
result auto
