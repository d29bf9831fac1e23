title The Last Wagon
synopsis Midnight, and a caravan stops in front of the theatre. Nobody is driving it.

scene street_caravan Wynne Irena Vivica
music bgm_inst_festival bgm_inst_festival
wears Wynne sr 1
wears Irena sr 1
wears Vivica sr 1
- Seven wagons, painted with moons. The horses are made of light, and politely pretend not to be.
Vivica: It stopped! In the middle of my drum solo! That's the first time a street has waited for me.
  face surprised
  pose enjoy
Wynne: No driver, no number plate, and a lock on the last door. Such a nice lock. I said good evening to it.
  face curious
  pose think
P: And?
Wynne: It let me in.
  face scheming
  pose glad
shot Irena
Irena: There's a timetable inside. "Theatre, midnight." "Halfway, a quarter past." And at the bottom, in ink that's still wet... "Tomorrow."
  face moved
  pose serious
  push
shot all
Vivica: Is it a good town, Tomorrow? Have they got a stage?
  face curious
Irena: In films, nobody ever comes back from there. They cry at the window, and the music swells. I could do that now, if it helps.
  face sad
  pose sad
Wynne: {P}, it says "One troupe, with instruments. No luggage but songs." That's us. I've checked.
  face bright
  pose greet
- Somewhere in front, a bell rings. It sounds exactly like the one for the second act.
  Vivica face bright
  Irena face surprised
Vivica: All aboard!
  face laugh
  pose cheer
result auto
