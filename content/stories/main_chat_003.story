title The Chest
scene lobby Bretta
Bretta: {P}! There's a chest under the stage! It's knocking!
  face bright
  pose hurry
