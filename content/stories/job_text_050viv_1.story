title Behind the Counter
place Bakery "The Second Batch", the bakehouse, 4 a.m.
situation The mixer's broken. The dough has to be beaten.
others Baker

scene cafe_night Vivica
music commu_comic

Baker: Somebody's got to hit the dough! For half an hour! With everything they've got!
  Vivica face moved
Vivica: And I'm ALLOWED to?
  face moved
  pose glad
- Four troughs, two arms. By the second minute the flour's dancing on the shelves. By the third the baker's foot is, as well.
  Vivica face laugh
  Vivica pose cheer
P: Vivica, it's four in the morning! The neighbours!
  Vivica face shocked

choose
  Softer at the back! -> soft 10
  Put a cloth over it! -> cloth 10
  Faster! -> fast 10

label soft
Vivica: The rye can whisper! Listen.
  face scheming
jump end
label cloth
- Now it sounds like a heart. You get quite calm. The yeast's asleep, and growing.
  Vivica face relieved
  Vivica eyes close
jump end
label fast
- It turns into croissants. Nobody can explain it.
  Vivica face surprised
  Vivica pose surprised

label end
sound se_lumeth knock
- At five somebody knocks on the window. It's the neighbours, in their slippers. They wanted to know when the second set begins.
  Vivica eyes blink
  Vivica face laugh
Baker: Thirty years I've made rolls. They've never had such a beat in them!
  Vivica face bright
  Vivica pose enjoy
