title Somebody on the Roof
scene roof Mirea Rinko Noemi
Noemi: {P}? The dough has woken up.
  face curious
Noemi: And there's a second moon. Could you come, please? It's looking hungry.
  face surprised
  pose surprised
Rinko: {P}! I'm getting a station that isn't on earth.
  face serious
  pose think
Rinko: It's asking for the menu.
  face surprised
Mirea: {P}, look up! No, more to the left!
  face bright
  pose start
Mirea: There are two of them tonight!
  face surprised
