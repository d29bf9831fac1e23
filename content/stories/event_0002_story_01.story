title A Recipe for Comets
synopsis What do you bake for a customer of ice and dust who is due on the other side of the sun?

scene cafe_night Rinko Mirea Noemi
music commu_day
wears Mirea ex 3
wears Rinko ex 3
wears Noemi ex 3
Rinko: It didn't touch the bread. It sniffed at the cake and sneezed. We've lost the awning.
  face displeased
  pose sulk
Mirea: It liked my singing, though! It hummed along. The spoons did, too.
  face laugh
  pose enjoy
Noemi: Maybe it isn't hungry for something. Maybe it's hungry for... somewhere.
  face thinking
  pose think
shot Noemi
Noemi: When I was away from home, I always wanted the biscuits from home. They weren't even good.
  face smile
  pose shy
  push
shot all
Mirea: So what does it taste like, where comets come from?
  face curious

choose
  Cold, and very quiet. -> cold 15
  Like a sky full of sugar. -> sugar 20 right
  Salt? -> salt 5

label cold
Rinko: Then I'll leave out the nutmeg. Nutmeg is loud.
  face serious
  pose think
jump bake
label sugar
Mirea: Stars! With sugar on! Producer, you're a pastry genius!
  face bright
  pose cheer
jump bake
label salt
Rinko: We tried that. That was the sneeze.
  face bored
  pose scold

label bake
music commu_heart
- They cut stars until there is no dough left, and then Noemi cuts one out of the blanket, by mistake.
Rinko: Tray in. Nobody breathe.
  face serious
  pose serious
- Outside, something very large presses its nose to the glass. The whole street turns gold.
  Mirea face moved
  Noemi face moved
Noemi: It's crying. Comets cry upwards!
  face moved
  pose surprised
Mirea: Look! There are more of them. They're all coming!
  face bright
  pose greet
Rinko: Of course they are. ...We need more flour. Quite a lot more.
  face smile
  pose hurry
result auto
