title Half an Hour
synopsis It was half an hour. Now it's one minute.

scene harbour Yuzuna Kaede Bretta
music commu_tense

Rita: Have you done that before?
  Yuzuna face smile
  Kaede face surprised
  Bretta face laugh
  Bretta pose enjoy
P: I once had a lamp with a switch.
Bretta: Forty people! And a dog! And they've all got ice cream, so they can't clap yet!
  face bright
  pose hurry
Kaede: Forty is a lot. At home there were three, and two of them were my sister.
  face anxious
  pose shy
Yuzuna: The wind has turned. New plan: we stay where we are and everybody else moves.
  face thinking
  pose think
- The last ferry blows its horn. That was yours. You wave at it with the torch.
  Kaede face surprised
  Yuzuna face smile
Rita: One minute. Do you know what a producer says now?
choose
  Good luck? -> luck
  Nothing. Just breathe. -> breathe
  "Off you go!" -> go
label luck
Yuzuna: Luck is the lemon. You say the other thing.
  face bored
label breathe
- You breathe. Three people breathe with you. It's suddenly very quiet on the pier.
  Kaede face relieved
  Bretta face relieved
  Yuzuna face relieved
label go
music commu_bloom
Bretta: Off we go!
  face bold
  pose cheer
  Kaede pose cheer
  Yuzuna pose start
popup how2slide_24
