title Monday, Half Past Seven
synopsis The last ferry has left. The stage has to be carried home.

scene harbour Bretta
  particles lights 0 1.6 -0.6
music commu_night

- The forty have become two hundred. Now they're on their way home, and Bretta is taking the stage apart under the last of them.
  Bretta face bright
Bretta: She squeaked! In the last chorus, just when I said! Did you hear it, {P}?
  face bright
  pose cheer
P: I thought it belonged to the song.
Bretta: It does now!
  face bold
  pose enjoy
- She gives you a screw. It's still warm. She's got five more in her mouth, but she talks anyway.
  Bretta face smile
Bretta: That's the one from the middle. If you've got that, we can't build her again without you. I thought of that myself!
  face shy
  blush 1
  pose shy
  push
cast Bretta Rita
Rita: The old theatre behind the market. Monday, half past seven. Bring something for the rain.
  face smile
  walk IN_RIGHT
P: I've got an umbrella.
Bretta: I've got planks!
  face bright
  pose greet
