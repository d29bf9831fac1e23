title Five Curtains
synopsis The theatre has one stage and, since this morning, five curtains.

scene wings Odile Mebuki Perrin
music commu_day
wears Odile ss 1
wears Mebuki ss 1
wears Perrin ss 1
Odile: I came at six, to practise. There was one curtain. I turned once. There were two.
  face serious
  pose serious
Mebuki: I watered them. I thought it might help. Now there are five.
  face shy
  pose shy
P: You watered the curtains?
Mebuki: Only a little. They looked like late bloomers.
  face smile
  pose glad
Perrin: This one has a label! "Monday. Gold lining." And that one rustles like sheet music. I've travelled with worse luggage.
  face curious
  pose think
shot Odile
Odile: Five curtains are five evenings. Each with its own colour, its own light. One doesn't send them back. One dances.
  face bold
  pose greet
  push
shot all
- Somewhere above, five ropes begin to hum, one after the other, like people who know a tune.
  Mebuki face surprised
  Perrin face surprised
Perrin: I can have all the costumes packed in one minute. Or unpacked! Which way round is a premiere?
  face bright
  pose hurry
Mebuki: And on the last night, we open all of them together. I'd like to see what grows behind them.
  face moved
  pose enjoy
Odile: Black coffee, {P}. Five cups. It's showtime.
  face smile
  pose cheer
result auto
