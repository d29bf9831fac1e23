title A Day Among Flowers
place Somewhere out of doors
situation One bouquet to deliver, no address
others Gardener

scene outdoors Ayune
music commu_bloom

- The card says "for the lady with the blue door". There are about forty blue doors in this town, and Ayune has been to twelve of them.
  Ayune face troubled_smile
Ayune: I've stopped looking at the doors, {P}. I'm following the lilacs. Somebody who gets lilacs usually has some.
  face thinking
  pose think
Gardener: Lilacs? There's one round the corner. It's been trying to get into a kitchen for years.
  Ayune face surprised

choose
  Knock at the kitchen. -> knock 10
  Ask the lilac. -> ask 10
  Leave the flowers on the step. -> leave 10

label knock
- An old lady answers. She looks at the bouquet, then at the bush, then at Ayune. "Ah," she says. "Reinforcements."
  Ayune face bright
  Ayune pose greet
jump end
label ask
- Ayune bends down to it for a moment. It nods in the wind, twice to the left. There's a blue door, as well.
  Ayune face smile
  Ayune pose relax
jump end
label leave
Ayune: With the heads towards the door. Then they see her first.
  face smile
  nod

label end
Ayune: Thirteen is a good number for a door. It's only got a bad reputation because nobody ever knocks.
  face smile
  pose enjoy
