title Four idols in costume 2, the first in front
wears Mirea ex 2
wears Tovane ex 2
wears Selka ex 2
wears Ayune ex 2

scene stage Mirea Tovane Selka
- Four idols in costume 2, the first in front.
  Ayune show
  Ayune actor_set_position 0.26 0 -0.7
  Mirea actor_idol_layer layer10
