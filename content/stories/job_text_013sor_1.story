title A Day Among Flowers
place The flower shop, behind the counter
situation The florist has a cold. So have the roses.
others Florist

scene garden Sorrel
music commu_bloom

Florist: Achoo! The roses are hanging their heads! The wedding's at two! Achoo!
  Sorrel face anxious
Sorrel: Please sit down. Both of you. I mean, all sixty of you.
  face serious
  pose start
- She puts the kettle on. One cup for the florist. One bucket for the roses.
  Sorrel face smile
Sorrel: With roses it's usually nerves. They've heard the word "wedding". Would you hold this one's head up a little, {P}?
  face thinking
  pose think

choose
  Tell it something nice. -> nice 10
  Hold your breath. -> breath 10
  Drink from the bucket. -> bucket 10

label nice
- You tell it that it looks good today. It does go a bit redder, actually.
  Sorrel face moved
  Sorrel nod
jump end
label breath
Sorrel: Breathe, please! It'll think something's wrong!
  face shocked
  pose hurry
jump end
label bucket
Sorrel: That's... peppermint and sugar. You'll be fresh till Sunday.
  face surprised
  pose surprised

label end
- At ten to two, sixty roses are standing there like a choir just before it begins. The florist is asleep, with a daisy on each eyelid.
  Sorrel face relieved
Sorrel: He'll bloom again tomorrow. He only needed to be put in the shade for once.
  face smile
  pose relax
