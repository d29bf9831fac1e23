title The Second Moon
scene cafe Rinko
Rinko: {P}. Somebody is knocking at the bakery. From above.
  face serious
  pose think
