title The Last Roll
synopsis Somebody comes when everything is sold.
place Bakery "The Second Batch"
situation One minute past closing time
others Small Boy

scene cafe_night Pellia
music commu_bloom

sound se_lumeth knock
- The chairs are on the tables. There's a knock, about as high as a doorknob.
Small Boy: One Second Batch, please. It's for my mum. She's been working since it was dark and it's dark again.
Pellia: We're... {P}, is there anything left?
  face troubled_smile
  pose sad
- There is flour on the shelf, a spoonful of honey in the jar, and one piece of a roll in your pocket that you had been saving.

choose shares
  Bake a new one, with him. -> bake 20 right
  Give him the piece. -> piece 15
  Tell him to come tomorrow. -> tomorrow 10 wrong

label bake
Pellia: Hands washed? Sleeves up. You stir, I burn the sugar, and {P} tells us when it smells like a good day.
  face bright
  pose enjoy
- It comes out crooked. It has a thumbprint in the middle. It's the best one of all.
jump end

label piece
Pellia: That was yours, {P}. ...I saw it, you know.
  face smile
  pose relax
- The boy wraps it into his scarf, so that it stays warm.
jump end

label tomorrow
Small Boy: Okay. Tomorrow's fine. She's got work tomorrow, too.
- You get as far as the light switch. Then Pellia is out of the door, running, with the flour under her arm.
  Pellia walk RUN_OUT_RIGHT

label end
scene cafe Pellia
- The next morning there's a drawing at the bakery's door: three people, one oven, and a sun with a thumbprint.
Pellia: I'll put it up over the counter. It's a recipe, after all.
  face bright
  pose enjoy
result auto
