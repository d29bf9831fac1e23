title Four idols

scene stage Mirea Tovane Selka
- Four idols.
  Ayune show
  Ayune actor_set_position 0.26 0 -0.7
