title Lost Property
synopsis Somebody's left something on the eight o'clock. It's got whiskers.
place Lost property, platform two
situation After the last train
others Clerk

scene station_empty Tamsin
music commu_night

- The flyers are gone, the last train's gone, and on platform two there's still a light on. On the bench, a cardboard box is breathing.
  Tamsin face curious
Clerk: Found on the eight o'clock. Seat fourteen. No name, no address. Regulations say I've got to put it on the shelf for thirty days. Between the umbrellas.
  Tamsin face displeased
- Tamsin bends over the box. Two round eyes look up at her. They're about as big as the rest of it.
  Tamsin face surprised
Tamsin: ...Mew?
  face shy
  push
- Small silence. Then, from far below: "Mew."
  Tamsin face moved

choose shares
  What did it say? -> said 10 right
  Fill in the form. -> form 5
  It's only an animal. -> animal 0 wrong

label animal
- The cat looks at you. Tamsin looks at you. The clerk looks at you. You fill in the form.
  Tamsin face reluctant
label form
P: "Object: cat. Colour: yes. Value..."
  Tamsin face thinking
Tamsin: Leave that one empty. There isn't enough room.
  face smile
jump wait
label said
Tamsin: That it got on by itself. It wanted to see where they're all going every morning.
  face smile
  pose think

label wait
music commu_dusk
Tamsin: I used to do that, too. Get on, and see. Most people don't ask, if you look as though you belong to somebody.
  face normal
  pose shy
  push
- The clerk's put on his glasses. He's looking for something in the regulations, for quite a while, from the back to the front.
  Tamsin face curious
Clerk: Here. "Perishable goods may be handed over to a responsible person at once." Is that a responsible person?
  Tamsin face surprised

choose shares
  Very much so. -> very 10 right
  When nobody's looking. -> looking 5
  Not in the least. -> least 5 wrong

label least
Clerk: Good. The responsible ones always forget to feed it.
  Tamsin face surprised
jump sign
label looking
Tamsin: Hey.
  face sulking
jump sign
label very
- She looks the other way. You can still see that she's red.
  Tamsin look 60 -20
  Tamsin face shy
  Tamsin blush 2

label sign
music commu_heart
- She signs. Name, date, and then the line "relationship to the object". She thinks about that one until the box begins to purr.
  Tamsin face thinking
- "We're both just looking."
  Tamsin face smile
  Tamsin pose own
result auto
