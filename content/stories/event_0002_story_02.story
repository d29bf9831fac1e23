title Closed at Dawn
synopsis The last customer leaves a tip.

scene street Noemi Mirea Rinko
music commu_dusk
wears Mirea ex 3
wears Rinko ex 3
wears Noemi ex 3
- The sky is getting pale. One after another the comets wipe their mouths, and go.
Mirea: I've sung twenty-nine encores. I've got flour in my ears. Is it always like this, being a baker?
  face smile
  pose relax
Rinko: The books say it's mostly bread.
  face smile
  pose think
Noemi: The first one is still there. It's waiting for something.
  face curious
P: Maybe it wants to pay.
- It bows, as well as anything can that's six kilometres long. Then it shakes itself, and it snows. In the middle of the street. Only on them.
  particles snow 0 2 -1.1
  Mirea face surprised
  Rinko face surprised
  Noemi face bright
shot Rinko
Rinko: It's sugar.
  face moved
  pose surprised
  push
shot all
Mirea: See you in two hundred and forty years! We'll keep you a table!
  face laugh
  pose cheer
Noemi: I've written it in the book. "One comet, by the window."
  face smile
  pose glad
result auto
