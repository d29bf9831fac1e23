title A Sky Full of Kites
place The gravel road beside the meadow
situation No wind. But Alba has six hundred cubic centimetres of it.
others Kite Master

scene hill Alba
music commu_comic

Kite Master: Called off! Fifty years of the kite festival, and now it's called off!
  Alba face curious
Alba: What does a kite need?
  face curious
Kite Master: Wind from the front! Thirty kilometres an hour!
  Alba face scheming
- Alba looks at the kite. She looks at the road. She looks at her motorcycle the way you look at somebody who's just had the same idea.
  Alba face bold
  Alba pose own

choose
  Is that allowed? -> allowed 10
  I'll hold the string! -> string 10
  Thirty. Not thirty-one. -> thirty 10

label allowed
Alba: There's a rule against dogs, and one against bottles. I read the sign twice.
  face wink_right
jump ride
label string
- You hold the string. After three metres the string's holding you.
  Alba face laugh
jump ride
label thirty
Alba: {P}, I can drive so slowly that snails wave to me.
  face smile

label ride
- She rolls off. The string gets tight. Behind her a red dragon gets up from the grass, yawns, and climbs.
  Alba face bright
- On the second round there are five. On the fourth there are twenty-two, and on the pillion sits the Kite Master, with his tie over his shoulder, and shouts something. It's "Faster!"
  background hill_kites @60
  Alba face laugh
  Alba pose cheer glad
- When the wind comes at last, at half past five, nobody notices at first. Alba has long since stopped. They're all still up there.
  Alba face surprised
Alba: ...Well, then. I only gave them a push.
  face relieved
  pose relax
