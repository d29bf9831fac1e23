title Half of a Waltz
synopsis The pond's closed. Somebody's still standing at the railing, with two pairs of skates.
place The pond in the park
situation When the lantern's the last one there
others Old Lady

scene ice_dusk Vesna
music commu_dusk

- The eighty have gone home for soup. On the ice there's one glove left, and a great many opinions about how to brake.
  Vesna face smile
- There's an old lady at the railing. She's wearing skates. A second pair's hanging round her neck. They're far too big for her.
  Vesna face curious
Vesna: Good evening. Are you waiting for somebody?
  face curious
Old Lady: No, no. Not any more. I only wanted to see whether it still holds.
  Vesna face surprised
Old Lady: We came every winter. He led, and I skated backwards. Thirty-four years. I've never in my life gone forwards on this pond.
  Vesna face moved
  push

choose shares
  Teach her to go forwards. -> forwards 5
  Ask her for a dance. -> dance 10 right
  It's very late. -> late 0 wrong

label late
- The lady nods. She bends down to her laces. It takes a long time, with cold fingers. It takes so long that you'd like to have your sentence back.
  Vesna face sad
Vesna: The lantern's on until nine, {P}. I lit it myself.
  face serious
jump ask
label forwards
- She tries. Three steps. Then she turns round, quite by herself, and looks happier at once.
  Vesna face smile
Old Lady: It's so crowded that way. One sees everything coming.
  Vesna face laugh
label ask
label dance
Vesna: I can do seven turns on one foot. But I've never led. I've always had the ice to myself.
  face shy
  pose shy
Old Lady: It's not difficult. You only need to know where the lantern is. And hum.
  Vesna face curious

choose shares
  Hum along. -> hum 10 right
  Hold the big skates. -> hold 5
  Switch on the radio. -> radio 5 wrong

label radio
- It's the shipping forecast. They get as far as "gale force six". Then you switch it off again, and hum.
  Vesna face laugh
jump hum
label hold
- They're heavier than they look. There's a number in each, in pencil, and under it, very small: "left", "the other left".
  Vesna face smile
label hum
music commu_heart
- You hum. It's a waltz, nearly. Vesna puts her hand on a shoulder that's as narrow as a bird, and goes off, and it's a circle.
  Vesna face serious
- On the second round she stops counting. On the third one the lady's eyes are closed. Her scarf flies behind her, which is to say in front.
  Vesna face moved
  Vesna eyes close
Old Lady: You turn the wrong way round.
  Vesna eyes open
  Vesna face shocked
Vesna: I'm sorry! I'll...
  face troubled_smile
Old Lady: No. Leave it. So did he.
  Vesna face moved
  Vesna pose glad
- At nine the lantern goes out. On the ice there are two tracks, side by side. One of them was going backwards all the time, and never once looked where.
  Vesna face smile
result auto
