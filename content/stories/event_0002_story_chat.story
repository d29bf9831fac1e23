title Somebody on the Roof
scene roof Mirea Rinko Noemi
Noemi: {P}? The dough has woken up.
  face curious
Noemi: And there'll be a second moon tonight. Could you come, please? It sounds hungry.
  face surprised
  pose surprised
Rinko: {P}! I'm getting a station that isn't on earth.
  face serious
  pose think
Rinko: It's asking for the menu.
  face surprised
Mirea: {P}, please keep the whole night free!
  face bright
  pose start
Mirea: There'll be two moons in it!
  face surprised
