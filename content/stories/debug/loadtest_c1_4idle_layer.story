title Four idols in costume 1, the first in front
wears Mirea ex 1
wears Tovane ex 1
wears Selka ex 1
wears Ayune ex 1

scene stage Mirea Tovane Selka
- Four idols in costume 1, the first in front.
  Ayune show
  Ayune actor_set_position 0.26 0 -0.7
  Mirea actor_idol_layer layer10
