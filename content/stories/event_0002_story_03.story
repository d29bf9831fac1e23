title One Comet, by the Window
synopsis The bakery's week is over. The book has one reservation.

scene cafe Noemi Rinko Mirea
music commu_day

- Morning. The café is a café again. There's sugar on the roof, and the cat from next door is walking over it as if it had been invited.
  Noemi face smile
  Rinko face bored
  Mirea face relieved
Mirea: It's so quiet. Nobody's humming in the spoons any more.
  face smile
  pose relax
Rinko: One is. Third drawer. I've left it on. It's keeping the time.
  face smile
  nod
  Mirea face surprised
shot Noemi
Noemi: I've been thinking about the table. Two hundred and forty years is a long time. What if somebody forgets?
  face anxious
  pose think
  push
shot all
P: Then we'd have to tell somebody. And they'd have to tell somebody.
  Mirea face bright
Mirea: A recipe! People lose letters, and keys, and umbrellas. But nobody loses a recipe for biscuits!
  face bright
  pose cheer glad

choose
  "Cut out with stars." -> stars
  "Leave one on the sill." -> sill

label stars
Rinko: And don't breathe while you do it. That's important. It goes into the margin.
  face serious
jump write
label sill
Rinko: "Who for?" - "You'll see."
  face smile
  pose relax

label write
music commu_heart
- So it's in the café's big book now, between the plum cake and the waffles. "Comet biscuits. Makes twelve. One of them isn't for you."
  Noemi face moved
  Rinko face smile
  Mirea face smile
Noemi: I've put a cloth on the table. So that it doesn't look reserved. Only looked forward to.
  face smile
  pose glad
  push
result auto
