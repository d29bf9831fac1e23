title Page Two Hundred and Seven
synopsis The tide is turning. The machine has one wish left, and it's its own.

scene harbour_fair Danica Shiori Ember
music commu_dusk
wears Shiori sr 1
wears Ember sr 1
wears Danica sr 1
Danica: They're folding the wheel! It folds! Like an umbrella!
  face shocked
  pose surprised
Ember: The kiln has gone out. I kept a little of the fire, in a mug. For the way home.
  face smile
  pose relax
- Only the wishing machine still stands on the quay. It has swallowed a thousand coins. Now it gives one back.
  background harbour
  Shiori face curious
Shiori: It has never had a wish of its own. You need a coin for that. It hasn't got pockets.
  face sad
  pose think
P: Then this one is on us.
shot Shiori
Shiori: In you go. ...Oh. It has written something down.
  face moved
  pose surprised
  push
Shiori: "Page two hundred and seven. And if they sang well, the fair came back."
  face moved
  pose glad
shot all
Danica: Same time next month, then! I'll bring the goldfish's friends!
  face laugh
  pose cheer
- The tide takes the lights out, one by one. In the book, the page sits as if it had never been away.
  background harbour_half @40
  background harbour_dark @120
  Ember face smile
  Shiori face smile
result auto
