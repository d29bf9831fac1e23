title One Row a Day
synopsis Noemi's scarf has reached the second floor.

scene lobby Noemi
  Noemi sit relax
music commu_comic

- A red scarf is lying on the stairs of the theatre. You follow it up past the cloakroom, once around the piano, and into a basket. Beside the basket sits Noemi.
  Noemi face smile
Noemi: Oh! Did you come along it? Then you'll have been through March.
  face shy
  pose relax
P: Through March?
Noemi: One row each day. Since I left home. The blue bit was when I'd got a cold. And there it's crooked, that's where I met you.
  face smile
  blush 1

choose
  When will it be finished? -> finished 10 right
  Who's it for? -> who 15
  It's blocking the fire exit. -> exit 5

label exit
Noemi: I've asked the fire exit. It was cold, too.
  face troubled_smile
  pose hurry
jump tell
label who
Noemi: For whoever is still cold at the end. I thought they'd turn up.
  face thinking
jump tell
label finished
- Her needles stop. That doesn't happen often. It's like a clock in a kitchen.
  Noemi face surprised

label tell
music commu_dusk
Noemi: I said to my brothers: "When it's long enough, I'll come home." And it was long enough in April. So I went on knitting.
  face sad
  pose sad
  push
Noemi: If I cast off, then I've either arrived, or I've got to go. And I don't know which. So I do another row.
  face anxious
- She's got the end in her left hand. Its beginning is lying down in the lobby, by the door, where she came in.
  Noemi face troubled_smile

choose
  Bring her the beginning. -> begin
  Hold the wool. -> hold

label hold
- You hold the wool. After a while the two of you look down the stairs, and have the same idea.
  Noemi face surprised
label begin
scene hall Noemi
music commu_heart
- It takes you two trips. Then she sews both ends together, with very small stitches, and suddenly it's got neither.
  Noemi face moved
Noemi: Now it isn't a way any more. Now it's... {P}, what's something that goes all the way round?
  face curious
  pose think
P: A house?
  Noemi face moved
- It goes around the whole first row, and both arms of whoever sits there. Thirteen people fit in. They've tried it out.
  Noemi face smile
Noemi: I've written home that they'd better come here. I've knitted in seven extra places.
  face bright
  pose glad
result auto
