title The Dress That Was Too Long
synopsis Mirea's new dress has a train. It reaches as far as the cellar.

wears Mirea pr 1
wears Mirea ss 1
scene wings Mirea
music commu_dusk

- The new dress has arrived. Its front is in the wings. Its other end is still on the stairs.
  Mirea face troubled_smile
Mirea: {P}, I've found the beginning! Could you see whether the rest is all right?
  face anxious
  pose hurry
- You walk along it: silk, silk, a small sign that says "mind the silk", and at the very end a moth that has fallen asleep.
  Mirea face curious
P: All there. It's got a passenger.
Mirea: Oh! Then I mustn't run.
  face surprised
  pose surprised

choose
  We cut it shorter. -> cut 5
  We carry it together. -> carry 15 right
  You walk very slowly. -> slow 10

label cut
Mirea: But somebody has sewn all those stars on. One at a time. You can see where she was tired, and where she had tea.
  face sad
  pose think
jump stage
label slow
Mirea: Then I'll have to set off on Thursday.
  face thinking
  pose think
jump stage
label carry
- You take the middle. Odo comes for the stairs. Nobody takes the end, because of the moth.
  Mirea face moved

label stage
scene stage Mirea
  Mirea wears 2
  particles lights 0 2 -0.4
music commu_bloom
- When she goes out, it takes the dress half a song to arrive. The people think it's the sky being pulled in.
  Mirea face moved
  Mirea pose enjoy
shot Mirea
Mirea: It's so quiet in here, {P}. As if the dress were listening, too.
  face relieved
  push
- At the last note the moth wakes up. It flies one round through the light, and everybody swears it was part of the show.
  Mirea face bright
  Mirea pose glad
Mirea: Good night, you with the wings. See you on Saturday.
  face smile
  pose greet
result auto
