title A Sky Full of Kites
place The meadow above the town
situation The wind was ordered for two o'clock
others Kite Master, Boy

scene hill Mebuki
music commu_day

Kite Master: Thirty kites! Thirty children! And not a breath! It's twenty past!
  Mebuki face smile
Mebuki: It'll be on its way. It's coming from the sea, and it hasn't got a bicycle.
  face smile
Boy: How long does it STILL take?
  Mebuki face thinking
- Mebuki once waited four months for a bean. To her, "twenty past" isn't a time.
  Mebuki face relieved
  Mebuki pose relax

choose
  Run with the kites! -> run 10
  Blow, all together! -> blow 10
  Lie down in the grass. -> lie 10

label run
- Thirty children run down the hill. Thirty kites bump along behind them like patient dogs. Then everybody has to get up again.
  Mebuki face laugh
jump grass
label blow
- One, two, three! A dandelion's bare afterwards. It's a start.
  Mebuki face bright
  Mebuki pose enjoy
jump grass
label lie
Mebuki: That's the best way! You can't hear it coming while you're asking.
  face bright
  nod

label grass
- They're lying in the grass now. One shows the others a cloud that looks like a tooth. Then one shows them an ant. Then it gets quiet, one after the other.
  Mebuki face smile
music commu_heart
- At ten past four something goes through the meadow, from the bottom to the top, as if somebody were stroking it.
  Mebuki face surprised
  Mebuki pose surprised
- When you turn round, Mebuki's standing there with thirty strings in both hands. Above her the sky's full. Below her thirty children are asleep.
  background hill_kites @10
  Mebuki face moved
Mebuki: (Shh. I'll wake them in a moment. I only wanted to hold it until it's grown a bit.)
  face smile
  push
