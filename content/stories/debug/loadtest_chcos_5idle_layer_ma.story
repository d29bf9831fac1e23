title Five idols, the first in another costume and in front
wears Mirea pr 1
wears Mirea ex 1

scene stage Mirea Tovane Selka
- Five idols, the first in another costume and in front.
  Ayune show
  Ayune actor_set_position 0.26 0 -0.7
  Rinko show
  Rinko actor_set_position -0.26 0 -0.7
  Mirea wears 2
  Mirea actor_idol_layer layer10
