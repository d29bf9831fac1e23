title The Roll That Didn't Rise
synopsis Five in the morning, and one's still flat.
place Bakery "The Second Batch"
situation Between the first tray and the second one
others Apprentice

scene cafe_night Vivica
music commu_dusk

- The first tray's out. Two dozen rolls, round and golden. The twenty-fifth is as flat as a coaster. In front of it, on an upturned bucket, sits the apprentice. It's his first week.
  Vivica face curious
Apprentice: That one was mine.
  Vivica face surprised
Vivica: It's got a lovely sound! Listen. "Tock!" The others only go "pff".
  face bright
  pose enjoy
- He doesn't laugh. He's got flour in his eyelashes, and two clean lines down through it.
  Vivica face anxious

choose shares
  Eat it. -> eat 5
  Play on it. -> play 10 right
  Throw it away. -> throw 0 wrong

label throw
Apprentice: That's what I thought, too.
  Vivica face shocked
Vivica: NO! I mean: no. (No!)
  face shocked
  pose hurry
jump tell
label eat
- You bite. It bites back. But underneath, somewhere in the middle, it tastes of somebody who got up at three o'clock for it.
  Vivica face smile
jump tell
label play
- She takes two wooden spoons. Tock, tock-a-tock. It's the best tone in the whole bakery. The rolling pins are jealous.
  Vivica face laugh
  Vivica pose cheer

label tell
music commu_night
Vivica: My first drum was a saucepan. The whole street said: "Can't that child do something else?" I couldn't! I was BAD! I was only so loud because I wanted to get past the bad bit quickly.
  face shy
  push
Apprentice: And did you?
  Vivica face thinking
Vivica: It never stops. There's always a new bad bit. But it's a better one each time!
  face laugh

choose shares
  Have you got any dough left? -> dough 10 right
  Shall we tell the baker? -> baker 5
  Sell it as a coaster. -> coaster 5 wrong

label coaster
Apprentice: That's what my brother said. He'd even thought of a price.
  Vivica face troubled_smile
jump dough
label baker
- The baker's been standing in the doorway for a while. He takes something down from the top shelf. It's a roll. It's thirty years old, and as flat as a coaster.
  Vivica face moved
label dough
music commu_heart
- They beat the second batch together. She does the loud strokes, he does the ones in between. You could nearly call it a duet.
  Vivica face smile
  Vivica pose enjoy
- At six the tray comes out. His one's a bit crooked. It leans to the left, as if it were listening to something.
  Vivica face curious
Apprentice: It's risen!
  Vivica face moved
Vivica: It's come in late! On purpose! That's JAZZ!
  face laugh
  pose cheer glad
- The flat one's hanging over the door of the bakehouse now, on a string. Whoever's new is allowed to hit it, once.
  Vivica face bright
result auto
