title Night Shift on the Radio
place Radio Lumeth, studio 2
situation Four minutes to go, and the microphone is dead
others Radio Host

scene radio_quiet Rinko
music commu_comic

- The red lamp goes on in four minutes. The microphone went dead three minutes ago.
  Rinko face bored
Radio Host: We could mime.
  Rinko face displeased
Rinko: On the radio. Sure. {P}, hold this. No, the other end. That one bites.
  face serious
  pose serious
- She pulls a pin out of her hair. Half of her hairdo falls down; the other half leans in to watch.
  Rinko face scheming
Rinko: Red wire or blue wire? I know the answer. I only want to see whether you do.
  face scheming
  pose think

choose
  Red. -> red 10
  Blue. -> blue 10
  There's a loose screw over there. -> screw 10

label red
Rinko: Red is the lamp. Now it blinks in time with the music. ...I'm leaving it that way.
  face smile
  nod
jump end

label blue
Rinko: Blue is the kettle. Good choice, though: the host needed a tea.
  face smile
  pose relax
jump end

label screw
Rinko: ...It's the screw. It's always the screw. Who taught you to look?
  face surprised
  pose surprised
jump end

label end
Radio Host: Good evening, everybody! With us tonight: Rinko, idol, guest, and since two minutes ago our chief engineer!
  background radio
  Rinko face shy
  Rinko blush 1
Rinko: I want that on a badge.
  face bold
  pose glad
