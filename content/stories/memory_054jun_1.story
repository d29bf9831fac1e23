title This Way Out
synopsis Junia was supposed to paint nine arrows. They've turned out very round.

others Visitor
scene studio Junia
music commu_comic

Junia: Eight out of ten? It's a bit flat at the bottom. But have you ever seen such a middle?
  face bright
  pose own
- She's talking about a doughnut. Before that she gave the moon a seven, and your head a nine. You still don't know whether you may be pleased.
  Junia face smile
P: Junia, I need a sign painter. The fire officer was here. We've got no arrows to the exit.
Junia: Arrows?
  face troubled_smile
P: Nine of them. Straight ones.
  Junia face shocked
  Junia pose surprised
Junia: STRAIGHT ones?
  face shocked

choose
  A line with a point. -> line 10
  You can draw a perfect circle! -> circle 20 right
  Shall I use a ruler? -> ruler 5

label ruler
Junia: Please don't use that word in front of the paint.
  face reluctant
jump sad
label line
Junia: I know what it is. I've seen them. They just go off, {P}! Don't they ever look round?
  face troubled_smile
jump sad
label circle
Junia: It took me half my life. And do you know why? Because I was trying to draw a line the whole time!
  face laugh

label sad
Junia: I start off, quite straight. And then I think: what about the place where I came from? It's standing there all alone. So I go and have a quick look.
  face shy
  pose shy
  push
- She looks at her brush. It's bent, too. To the left.
  Junia face thinking
Junia: But for you? For you, I'll be straight! Nine arrows, by tomorrow evening. How hard can it be?
  face bold
  pose cheer

scene hall Junia
music commu_tense
- Saturday. The show's over. Four hundred people stand up, put on their coats, and follow the arrows. They're beautiful arrows. They're red, with a golden edge.
  Junia face bright
- Past the cloakroom. Up the little stairs. Along the corridor with the pictures. Down the other little stairs. And there's a door, and behind the door...
  Junia face smile
Visitor: Oh! There's another hall!
  Junia face curious
- It isn't another one.
  Junia face shocked
P: Junia. Where do the arrows go?
Junia: To the exit? And then... I did just have a quick look...
  face troubled_smile
  pose hurry
- They come in at the back. They sit down, because that's what you do when you see a seat. Four hundred people look at the curtain. They've still got their coats on. Somebody unwraps a sweet.
  Junia face anxious

choose timed
  Everybody back on stage! -> back
  Tell them the truth. -> truth

label truth
Junia: Ladies and gentlemen, I'm... I'm very sorry! I can't do straight ones!
  face crying
- There's a pause. Then they applaud. They think it's already begun.
  Junia face surprised
label back
music commu_bloom
- So there's an encore. It's the longest one the theatre's ever had. Afterwards the people stand up, put on their coats, and follow the arrows.
  Junia face laugh
- ...
  Junia face curious
- "Oh!" says somebody at the back door. "There's more!"
  Junia face laugh
  Junia pose enjoy

scene theatre_night Junia
music commu_heart
- It's a quarter past two when Odo finally opens a side door. The people come out into the night, with red cheeks, humming, like children off a merry-go-round.
  Junia face anxious
Visitor: Excuse me, miss. Are you the one with the arrows?
  Junia face anxious
Junia: Yes. I'm so sorry. I'll paint them over first thing tomorrow.
  face sad
  pose sad
Visitor: Don't you dare! I've been going out of theatres for sixty years. And every time I've thought: what a pity.
  Junia face moved
  push
- The fire officer has been back since then. There are nine new arrows, dead straight, by somebody from the town hall. They work perfectly.
  Junia face smile
- But below each of them, very small, in red and gold, there's another one. It says: "Or."
  Junia face wink_right
  Junia pose own
result auto
