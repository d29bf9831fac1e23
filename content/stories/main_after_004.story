title Thirteen Minutes Past
synopsis Ten past ten. In row F somebody reaches for a coat.
others Odo = odo_001, Busman

wears Alba ex 1
wears Isaura ex 1
wears Perrin ex 1
scene stage Alba Isaura Perrin
music commu_tense

- Nine minutes past ten. There are three verses, and this was the second. In row F somebody reaches for a coat.
  Alba face anxious
  Isaura face anxious
  Perrin face serious
- Then it's forty coats. They get up, they bend over, they turn to the door. They do it every night, and have got very good at it.
  Isaura face sad
- But the door opens before they get there.
  Isaura face surprised
  Alba face surprised

scene hall Perrin
music commu_comic
Busman: You can sit down again. There's something wrong with the bus.
  Perrin face surprised
P: What is it?
- He's taken off his cap. He turns it round in his hands, once, all the way.
  Perrin face curious
Busman: It'd like to hear the end.
  Perrin face moved
  push
- At the end of row F there's a seat that nobody ever takes. You can see the bus stop from there. He sits down in it, as if it might drive off.
  Perrin face smile

scene stage Alba Isaura Perrin
music commu_heart
- Ten past. Eleven. Twelve. None of these people has ever been in here this late. Some of them are holding hands, to be on the safe side.
  Alba face smile
  Perrin face smile
  Isaura face moved
shot Isaura
Isaura: ...Now, {P}. Now it goes up.
  face bright
  push
shot all
- It goes up.
  Alba pose cheer
  Isaura pose cheer
  Perrin pose glad
  particles lights 0 2.4 -1.1

choose
  Look at the man with the cap. -> man 20 right
  Look at Isaura. -> isaura 20 right
  Look at the clock. -> clock 15

label man
- He isn't humming. He's singing, under his breath, what he made up himself. It lies over the real one like a second voice. It fits.
  Perrin face moved
jump end
label isaura
- She's standing quite still. Only her shoelaces are trembling.
  Isaura face moved
jump end
label clock
- Thirteen minutes past ten. Nobody in row F has ever been so glad about it.
  Alba face laugh

label end
scene street_bus Alba Isaura Perrin
music commu_bloom
- A quarter past ten. Four hundred and twelve people are trying to get on a bus with thirty-eight seats. All of them are singing the same four bars.
  Alba face laugh
  Isaura face laugh
  Perrin face laugh
Alba: I can take one! Two, if they hold on tight!
  face bold
  pose cheer
- This time there's a queue.
  Alba face surprised
Odo: I'm going on foot. I've got to practise the last bit.
  Perrin face surprised
Busman: Somebody's standing at every stop.
  Isaura face curious
Isaura: They know. They've put out chairs!
  face bright
  pose glad
- And that's how it is. All along line seven the lamps are on. The windows of the bus are open, and at every stop it brings a little more of the song.
  Isaura face moved
  Perrin face moved
  Alba face moved

scene roof Isaura
music commu_night
- Much later, on the roof. Far out, one last light is creeping up the hill. You can hear it from here.
  Isaura face smile
Isaura: You can run towards something, too. Did you know that? I always thought it only worked away from things.
  face thinking
  pose relax
- She looks after the light until it's gone. It takes four minutes. She doesn't move.
  Isaura face moved
Isaura: That was four minutes, {P}. I counted. ...I could do five!
  face bright
  blush 1
  pose cheer
result auto
