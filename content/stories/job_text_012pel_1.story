title Behind the Counter
place Bakery "The Second Batch"
situation The morning after the baker's secret recipe got lost
others Baker

scene cafe Pellia
music commu_day

- The queue reaches round the corner. The recipe for what it is waiting for was written on a napkin, and somebody has wiped the counter with it.
  Pellia face shocked
Baker: Thirty years! I never needed it! But the moment it's gone, so is everything up here!
  Pellia face troubled_smile
Pellia: Is there a crumb left from yesterday? One is enough.
  face serious
  pose serious
- There is one. She closes her eyes. The whole bakery stops kneading.
  Pellia eyes close
  Pellia face thinking
Pellia: Rye. Honey, the dark kind. Orange peel... and one thing more. {P}, you try, too. What is it?
  eyes blink
  face curious
  pose think

choose
  Burnt sugar. -> sugar 10
  Salt. -> salt 10
  Love? -> love 10

label sugar
Pellia: Burnt sugar! You do listen when I talk about food. I've always hoped so.
  face moved
  blush 1
  pose glad
jump end

label salt
Pellia: Salt is in everything, that's its job. But it made me taste again, and... burnt sugar! That's it!
  face surprised
  pose surprised
jump end

label love
Baker: Don't be silly. ...It's burnt sugar. I remember. I burnt it on the day when I got married.
  Pellia face moved
Pellia: So it was love.
  face smile
  nod
jump end

label end
- By noon everything is sold but one roll. Pellia breaks it into three pieces, and the biggest isn't hers.
  Pellia face smile
  Pellia pose relax
