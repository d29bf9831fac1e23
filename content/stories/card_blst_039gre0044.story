title Twelve Minutes, Forty Seconds
synopsis That's how long it takes to put on Greta's dress. She's timed it.

wears Greta pr 1
wears Greta ss 1
scene dressing Greta
music commu_comic

- 17:00:00. Greta closes the curtain of the changing cubicle. On your knees lies a stopwatch, and the laptop for the blog. She's dictating.
  Greta face serious
  Greta walk OUT_RIGHT @90
Greta: "Minute one. The underskirt. It's got six layers, and they all want to go first."
- 17:03. Something falls over. "That was planned."
Greta: "Minute five. Forty-two hooks. I've given them numbers. Seventeen's missing."
P: Shall I look for it?
Greta: "Seventeen is never there. You have to allow for it."
- 17:08. Silence. Then breathing, exactly regular.

choose
  Everything all right? -> right
  Take your time. -> time

label time
Greta: "...The producer has just said 'take your time'. It's the first time that anybody's given me any."
label right
Greta: "Minute ten. Only the roses are missing. There are twenty-four of them. One for each hour."
- 17:12:40. The curtain opens.
  Greta wears 2
  Greta walk IN_RIGHT
  Greta face shy
  Greta pose dress
music commu_heart
- You've forgotten to press the button. The stopwatch runs on. 17:13. 17:14.
  Greta face curious
Greta: {P}? The time?
  face curious
P: No idea.
- She looks at the watch, and at you. Then she does something she's never done before. She reaches over, and stops it at a minute that's completely wrong.
  Greta face moved
  Greta blush 1
  push
Greta: "Duration: longer than expected." Leave it like that, please.
  face smile
  pose own
result auto
