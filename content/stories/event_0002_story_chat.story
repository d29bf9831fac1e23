title The Second Moon
scene cafe Mirea
Mirea: {P}! Somebody is knocking at the bakery! From above!
  face surprised
  pose hurry
