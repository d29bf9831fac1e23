title The Village That Had Seen Everything
synopsis The first stop. Nobody opens a window.

scene road Lunet Irena Alba
music commu_day

- The first village lies in a hollow, like something that's rolled there. The square's empty. Behind every curtain there's somebody who isn't looking.
  Lunet face curious
  Irena face anxious
  Alba face bored
Alba: I've honked. I've honked in a friendly way. A goat has looked out, and gone in again.
  face bored
  pose relax
Irena: It's the worst kind of audience: the one that's decided.
  face sad
  pose think

choose
  Begin anyway. -> begin 15 right
  Honk again. -> honk 5
  Show the film to the goat. -> goat 20 right

label honk
Alba: That was the friendly one. I've got another one. It's illegal.
  face scheming
  refuse
jump film
label goat
- The goat gets the best seat. It's a hay bale. It looks at the screen as if it had paid.
  Irena face moved
  Alba face laugh
jump film
label begin
Irena: Never wait for people. Be in the middle of it when they come.
  face bold
  nod

label film
scene road Irena
music commu_heart
- The sheet hangs between two wagons. On it, a small man in black and white is looking for his hat. There's no sound. Irena stands beside it, and is the sound.
  Irena face serious
  push
Irena: "Oh no," says the wind. "Oh yes," says the hat.
  face scheming
  pose enjoy
- A shutter creaks. Then another one. When the hat falls into the river, somebody laughs, for the first time in a long while. It squeaks a bit.
  Irena face surprised
shot Irena
Irena: I can cry whenever I like, {P}. On the left, on the right, one tear, two. But this one here came by itself.
  face crying
  push
scene road Lunet Irena Alba
music commu_bloom
- By midnight the whole village is sitting in the square, and an old man is explaining the film to the goat.
  Lunet face smile
  Irena face moved
  Alba face smile
Lunet: The moon is going down. We've got nine minutes, and then we'll have to live here.
  face serious
  pose serious
Alba: Then everybody push! Also those who live here!
  face laugh
  pose cheer
result auto
