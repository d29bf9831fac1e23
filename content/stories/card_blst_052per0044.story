title It Won't Fit in the Rucksack
synopsis Perrin can pack anything in one minute. Nearly anything.

scene wings Perrin
wears Perrin ss 1
wears Perrin pr 1
music commu_comic

- The stopwatch is running. The rucksack's open. Perrin's got one arm in it, up to the shoulder, and somewhere out at the other end there's still a great deal of dress.
  Perrin face troubled_smile
Perrin: I got a tent in there once! And a man! He was small, but still!
  face displeased
  pose hurry
P: It's a ball gown. There are sixteen metres of it.
Perrin: If I roll the back bit...
  face thinking
- She rolls the back bit. The front bit comes out. It goes on like that for a while. It's like watching somebody trying to put the sea into a bucket.
  Perrin face anxious

choose
  Why does it have to go in? -> why
  Get a bigger rucksack. -> bigger

label bigger
Perrin: Bigger than this, and I'd need a wall round it. Then it's a house.
  face troubled_smile
label why
Perrin: Everything I've got goes in there. That's the rule. If something doesn't fit, I can't keep it.
  face shy
  pose shy
  push
- She's sitting on the floor, in the middle of sixteen metres of silk. She strokes it flat with one hand, like an animal that she's got to give back.
  Perrin face sad
  Perrin sit sad
music commu_heart
P: There's a hook over there. On the wall. It's got your name on it.
  Perrin face surprised
- It's a perfectly ordinary hook. It's been there since her first day. She always thought it was for the fire blanket.
  Perrin face moved
Perrin: So I can go away, and it's still here? And it's still mine?
  face moved
- She hangs it up. She steps back. She puts on her rucksack, walks out of the door, counts to ten, and comes in again.
  Perrin stand solo 1
  Perrin walk OUT_LEFT @60
Perrin: ...It's still here!
  wears 2
  walk IN_LEFT
  face laugh
  pose cheer glad
result auto
