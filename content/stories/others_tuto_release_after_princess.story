title Monday, Half Past Seven
synopsis The last ferry has left. Somebody is still bowing.

scene harbour Kaede
  particles lights 0 1.6 -0.6
music commu_night

- The forty have become two hundred. Now they're on their way home, and there's ice cream on everything.
  Kaede face moved
Kaede: {P}? I bowed, and when I came up again, they were still there!
  face moved
  pose glad
P: They wanted to see whether you'd do it again.
Kaede: I did! Seven times! My knees have stopped. I think they forgot.
  face bright
  pose enjoy
- She unties the ribbon, which is warm on one side, and ties it round the handle of your suitcase.
  Kaede face shy
  Kaede pose shy
Kaede: So that we find it again. I mean, if you're... on Monday. If you'd like.
  face shy
  blush 2
  push
cast Kaede Rita
Rita: The old theatre behind the market. Half past seven. Bring something for the rain.
  face smile
  walk IN_RIGHT
P: I've got an umbrella.
Rita: Hm. Bring something larger.
  face thinking
  pose think
  Kaede face smile
