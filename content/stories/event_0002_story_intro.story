title The Second Moon
synopsis A quarter to midnight, and somebody knocks at the bakery. From above.

scene cafe_night Mirea Rinko Noemi
music commu_dusk
wears Mirea ex 3
wears Rinko ex 3
wears Noemi ex 3
- The café opposite the theatre is looking for bakers for one week. Nights only. Nobody has asked why.
Noemi: The dough is asleep. I've tucked it in.
  face smile
  pose glad
Rinko: You have put a blanket on the dough.
  face curious
  pose think
Noemi: It's a small one.
  face shy
  pose shy
- Something taps at the window. Then at the roof. Then, politely, at the chimney.
  shake camera 0.02 8 @0-40
  Mirea face surprised
  Mirea pose start
Mirea: Producer? There are two moons. One of them is queueing.
  face surprised
  pose surprised
P: That's no moon.
Rinko: It has a tail. It's a comet. And going by the noise, it hasn't eaten since seventeen eighty-six.
  face serious
  pose serious
Mirea: Then we're open!
  face bright
  pose cheer
result auto
