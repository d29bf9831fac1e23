title The Chest
scene lobby Bretta
Bretta: {P}! It's the chest under the stage! It's up to something!
  face bright
  pose hurry
