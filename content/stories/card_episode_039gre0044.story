title The Rose Is Slow
synopsis For the great entrance a rose has to open at eight o'clock sharp. It's a real one.

wears Greta pr 1
wears Greta ss 1
scene garden Greta
music commu_comic

- It was Greta's own idea. The curtain rises at 20:00:00. In the middle of the stage stands one rose. It opens. At the same second, so does the dance.
  Greta face serious
Greta: It's now 16:12. It's thirty-eight per cent open. That's within the plan.
  face serious
  pose serious
P: And if it takes its time?
Greta: It's got its time. I've given it a timetable.
  face normal
- There's really one hanging on the stalk. It's very small. "17:00, outer petals. 18:30, scent."
  Greta face smile
- 18:30. It doesn't smell of anything. 19:00. It's still thirty-eight per cent.
  Greta face anxious
  Greta pose hurry

choose
  Warm it with a lamp. -> lamp 10
  Put back the clock. -> clock 15
  Leave it alone. -> alone 20 right

label lamp
- You try it with a lamp. It turns away from it. You know that from Tovane.
  Greta face troubled_smile
jump eight
label clock
- She looks at the clock. She looks at you. You might just as well have suggested putting back the moon.
  Greta face shocked
jump eight
label alone
Greta: Alone? But then how will it know when?
  face troubled_smile

label eight
scene wings Greta
  Greta wears 2
music commu_tense
- 19:59. On stage, in the light, there's a bud. In front of the curtain there are four hundred people. Greta's got her great gown on, and her hands are shaking, exactly twice a second.
  Greta face anxious
Greta: I've mended every clock in this town, {P}. They do what I tell them to. It's the only thing I'm good for.
  face sad
  pose sad
  push
- 20:00:00. The curtain rises. Nothing happens.
  Greta face shocked
shot all
- 20:00:10. Somebody coughs. 20:00:30. Nobody coughs any more. Four hundred people are leaning forward, looking at something the size of a thumb.
  Greta face curious
  push
- 20:01. One of the petals moves.
  Greta face moved
music commu_heart
- It isn't fast. You can't even say when. But something goes through the rows, quite softly, like the wind through a field. You've never heard such a quiet "oh". There must have been hundreds of them.
  Greta face moved
- 20:04:17. It's open. In the wings somebody whispers: "Greta! You're on!"
  Greta face surprised
shot all
Greta: In a moment.
  face smile
  push
- She's taken off her watch. She puts it down on the prompter's chair, face down, and goes out, and for one evening it's exactly as late as it is.
  Greta face relieved
  Greta pose own
result auto
