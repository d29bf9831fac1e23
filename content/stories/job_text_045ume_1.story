title The Harbour Fair
place Old harbour, the last stall on the left
situation "Guess the secret ingredient." First prize: the secret.
others Mayor

scene harbour_half Umeko
music commu_comic

- The queue in front of Umeko's stall is silent. They've all got a plum in their mouths, and one eye shut.
  Umeko face smile
Mayor: Salt! No? Shiso! No? ...Regret?
  Umeko face wink_right
Umeko: Very warm.
  face bright
  pose greet
- He's on his ninth one. He can't feel his tongue any more, but he's got an election next year.
  Umeko face scheming

choose
  Guess: patience. -> patience 10
  Guess: a lid. -> lid 10
  Just make a face. -> face 10

label patience
Umeko: That's in there as well. But only a pinch. You mustn't overdo it.
  face thinking
  pose think
jump end
label lid
Umeko: ...{P}. That's actually right. Without the lid it's only a plum with problems.
  face surprised
  pose surprised
jump end
label face
- You make it. Three people behind you make it, too, out of sympathy. It goes right through the fair like a wave.
  Umeko face laugh
  Umeko pose enjoy

label end
Mayor: I give up! I'll tell you mine, if you tell me yours!
  Umeko face curious
- He whispers something into her ear. She nods. She takes an empty jar, and screws on the lid.
  Umeko face smile
Umeko: Thank you very much. That was the ingredient.
  face wink_right
  pose relax
