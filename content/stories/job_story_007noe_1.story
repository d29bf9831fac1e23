title A Hat for a Gentleman
synopsis All the pansies have been sold. One customer comes back.
place The market street
situation Closing time
others Old Woman

scene street Noemi
music commu_dusk

- The stalls are being taken down. An old woman comes along the street, with a pot in her hands. In the pot there's a pansy, and on the pansy there's a hat.
  Noemi face curious
Old Woman: I've got to bring it back. It's too small.
  Noemi face troubled_smile
Noemi: The flower?
  face curious
Old Woman: The hat. It's for him, you see.
  Noemi face surprised
- She opens her coat. There's a tortoise in it. He's very old. He's got no hair at all.
  Noemi face moved
  Noemi pose surprised

choose shares
  Take his measurements. -> measure 10 right
  Do tortoises feel the cold? -> cold 5
  We don't do refunds. -> refund 0 wrong

label refund
- The tortoise draws in his head. It takes him half a minute. You feel every second of it.
  Noemi face anxious
label cold
Old Woman: He's never said so. But he's a hundred and four. At that age one doesn't like to be a bother.
  Noemi face sad
jump knit
label measure
- Twice round, once across. He holds quite still. He's good at it.
  Noemi face smile

label knit
music commu_heart
Noemi: My grandpa always said he wasn't cold, either. He said it with his hands under his arms.
  face sad
  pose sad
  push
- She knits. It gets dark. The old woman holds the lantern, you hold the wool, and the tortoise holds the world up, or whatever it is that they do.
  Noemi face smile
  Noemi pose relax
  background street_night @60

choose shares
  Red, with a bobble. -> red 5
  Ask him for his colour. -> ask 10 right
  Black. It's practical. -> black 5 wrong

label black
- The tortoise looks at you. He's a hundred and four. He's been to enough funerals.
  Noemi face troubled_smile
label ask
- She lays three balls of wool on the cobbles in front of him. You wait. At a quarter past nine he's arrived at the blue one.
  Noemi face bright
jump done
label red
Noemi: With a bobble! Then you can find him in the long grass!
  face bright

label done
- He puts his head out. It fits exactly. He turns it this way and, after a while, that way, like a gentleman in front of a hatter's mirror.
  Noemi face moved
  Noemi pose glad
Old Woman: What do I owe you?
  Noemi face shy
Noemi: Nothing at all. But if he gets too warm... he should write.
  face shy
  blush 1
- In August there's an envelope in the theatre's letterbox. It's got a bobble in it, and a bit of lettuce.
  Noemi face laugh
result auto
