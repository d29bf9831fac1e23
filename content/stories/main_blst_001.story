title Selka's Blog: Four Hundred and Thirteen
synopsis What Selka wrote on Sunday, and what the others wrote underneath.

scene studio Selka
music commu_day

- "Sunday. Today I counted the audience again, from memory. I come to four hundred and thirteen. We've only got four hundred and twelve seats."
  Selka face thinking
  Selka pose think
Selka: I've asked everybody. Nobody was sitting on anybody's knees. I've thought about it all night.
  face serious
Selka: First comment, from Tovane: "Go to sleep."
  face displeased
  pose pout
Selka: Second comment, from Mirea: "Maybe somebody was so happy that they counted twice."
  face smile
  pose relax
P: And the third?
Selka: The third one has no name. It only says: "You forgot to count the one with the headset."
  face surprised
  pose surprised
- She looks at the screen, then at you. Then she takes the chalk and changes the number on the door of the hall.
  Selka face moved
  push
Selka: Four hundred and thirteen. Standing room, left of the curtain. It's reserved now, {P}. You can't get out of it any more.
  face bright
  blush 1
  pose cheer
result auto
