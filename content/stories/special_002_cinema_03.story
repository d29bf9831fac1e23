title The Picture That Nobody Took
synopsis Lunet photographs the moon each night. Tonight it has moved.

scene road Lunet
music commu_night

- The wagons are standing on a pass. It's so high up here that the road has gone thin. Lunet has set up her camera, and isn't saying anything, which for her is normal, but not like this.
  Lunet face troubled_smile
  Lunet hold camera on
Lunet: I've got four thousand and six pictures of it, {P}. All sharp. I know each crater by name. And tonight it's blurred.
  face troubled_smile
P: Perhaps it's the lens.
Lunet: I've cleaned it. I've also asked it nicely.
  face sad
  hold camera off
  pose sad

cast Irena Lunet Alba
Alba: Let me see. ...That's not a fault. It's just moving! You've never photographed from a road before!
  face bright
  walk IN_RIGHT
  Irena walk IN_LEFT
  Irena face curious
  Lunet face surprised
Lunet: The moon always moves. Three thousand seven hundred kilometres an hour. I take that into account.
  face serious
  refuse
Irena: But you don't take into account that you do, too.
  face smile
  nod
  Lunet face surprised

choose
  Take one without a tripod. -> hand
  Let us be in it. -> us

label us
Lunet: In front of the moon? But then you see less of it.
  face thinking
Irena: Darling. That's what it's for.
  face scheming
  Lunet face shy
label hand
music commu_heart
- She unscrews the camera. She holds it in her hand, and it shakes with the motor, with Alba's laughing, and with the cold. Click.
  Lunet hold camera on
  Irena face laugh
  Alba face laugh
  Lunet face moved
- It's the worst picture she has ever taken. There's a stripe, and half a nose, and a hat that's flying off. The moon is a long white line above it, as if somebody had underlined them.
  Lunet face moved
  Lunet hold camera off
shot Lunet
Lunet: Number four thousand and seven. "All of us, on the way."
  face smile
  blush 1
  pose shy
  push
result auto
