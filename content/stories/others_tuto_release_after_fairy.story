title Monday, Half Past Seven
synopsis The last ferry has left. The lemon is still there.

scene harbour Yuzuna
  particles lights 0 1.6 -0.6
music commu_night

- The forty have become two hundred. Now they're on their way home, and the wind is carrying their napkins out to sea.
  Yuzuna face relieved
Yuzuna: You've still got it.
  face surprised
P: You said not to eat it.
Yuzuna: Everybody eats it. I've been through seven lemons and four helpers.
  face moved
  pose glad
- She takes the lemon, tosses it up, turns round once, and catches it behind her back. There's nobody there to see it but you.
  Yuzuna face bold
  Yuzuna pose enjoy
Yuzuna: That one wasn't in the programme. It's for people who miss ferries.
  face smile
  blush 1
  push
cast Yuzuna Rita
Rita: The old theatre behind the market. Monday, half past seven. Bring something for the rain.
  face smile
  walk IN_RIGHT
P: I've got an umbrella.
Yuzuna: Wind from above, {P}. You'll need more than that.
  face scheming
  pose relax
