title The Frozen Pond
place The warming hut, in the middle of the ice
situation One stove, forty pairs of wet gloves, and Ember
others Old Man, Girl

scene ice Ember
music commu_comic

Old Man: Oh, that's good! My fingers are back! I'd stopped counting on them!
  Ember face smile
- Ember has had the stove going since seven. She's the only one out here without a coat. Around the hut it smells of chestnuts and wool.
  Ember face relieved
Ember: One more log, and we'll have it cosy.
  face smile
P: Ember. This morning the window looked out on the bridge.
Ember: Did it?
  face normal
- Now it looks out on the ducks. The ducks look in. They seem to be a little higher up than before.
  Ember face thinking
  Ember pose think
  push

choose
  Put the fire out. -> out 10
  Don't tell anybody. -> quiet 10
  Open the door. -> door 10

label out
Ember: With forty pairs of gloves on the line? They trusted me, {P}.
  face serious
jump end
label quiet
Girl: Mum, the house is going for a walk!
  Ember face surprised
Ember: ...It's included in the price.
  face scheming
jump end
label door
- You open it. A small wave says good afternoon, and takes your left shoe along.
  Ember face laugh

label end
- Twelve people push from outside. The hut slides over the pond like a tea tray, with smoke from its chimney, and stops at the bank, beside the benches.
  Ember face surprised
  Ember pose enjoy
Ember: Ten to four, and not one chestnut burnt. They're asking whether it goes back, too.
  face bold
  pose relax
