title Watering Instructions
synopsis The sixth curtain has put out a leaf.

scene theatre Mebuki Odile Perrin
music commu_day
- There's a flower pot by the theatre's door. In it hangs a curtain, red, and about as high as a cup.
  Mebuki face smile
  Odile face curious
  Perrin face bright
Mebuki: It had a good night. It opened at six, all by itself, for a beetle.
  face smile
  pose relax
Odile: And? How was he?
  face serious
Mebuki: A little stiff in the second half. But he meant it.
  face smile
  nod
Perrin: I've got to go on the road tomorrow. I've written it a postcard, so that it knows what's outside!
  face bright
  pose greet

choose
  Read it out to the curtain. -> read
  Stick it in the soil. -> soil

label soil
Mebuki: It'll take root there. In spring, we'll have a whole bush of greetings.
  face moved
jump end
label read
- You read it out. "Dear curtain. There's rather a lot of everything. You'll like it." The hem trembles a little.
  Mebuki face moved
  Odile face moved

label end
music commu_heart
Odile: I've stood on my toes for fifteen years so that people would look up. And now I'm lying on my stomach to see a stage.
  face moved
  pose shy
Perrin: How is it, from down there?
  face curious
Odile: Sold out.
  face smile
  blush 1
  push
result auto
