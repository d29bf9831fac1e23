title The Second Screening
synopsis The moon is nearly gone. The cinema has to turn round.

scene road_sickle Alba Lunet Irena
music commu_dusk

- A thin moon hangs over the road, no bigger than a fingernail. It's enough for the last few metres. You can see the theatre's roof already.
  Alba face bored
  Lunet face relieved
  Irena face smile
shot Alba
Alba: I don't like this bit. When a road's over, it just lies there.
  face sad
  pose sad
  push
shot all
P: You could turn round.
Alba: Nobody has ever arrived by turning round.
  face displeased
  pose pout
Irena: Oh, but they have. It's called a second screening. People laugh in other places.
  face smile
  nod

scene theatre_night Lunet Alba
music commu_heart
- There's somebody in front of the theatre's door. It's a goat. Behind it stands a whole village, with hay bales under its arms.
  Lunet face surprised
  Alba face shocked
  Alba pose surprised
Lunet: They've come to us. On foot. Without any moon.
  face moved
  pose glad
- An old man takes off his hat. They'd like to know, he says, whether the small man has found his.
  Alba face moved
Alba: ...So that's what it's like, when you stay where you are, and the road comes by.
  face moved
  blush 1
  push
Lunet: I'll take a picture.
  face smile
Alba: Make it blurred!
  face laugh
  pose cheer
result auto
