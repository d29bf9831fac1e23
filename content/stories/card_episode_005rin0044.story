title Is Anybody There?
synopsis Rinko has sent a song into space. Somebody's on the line.

scene attic Rinko
music commu_night

- There's something on the workbench that used to be two radios, a colander and the lift. A small red lamp is blinking on it.
  Rinko face serious
Rinko: Shh. It's been out there for four hours. By now it's past Mars.
  face serious
  pose serious
P: What is?
Rinko: Our song, Chief. I've taken the roof off the signal. It just keeps going. It never has to come home.
  face smile
- You both look at the lamp. It's the sort of silence in which you tidy up your own breathing.
  Rinko face thinking

choose
  What if nobody hears it? -> nobody
  What if somebody does? -> somebody

label nobody
Rinko: Then it's still been somewhere. That's more than most songs can say.
  face shy
jump crack
label somebody
Rinko: Then I haven't tidied up.
  face shocked
  pose hurry

label crack
music commu_tense
- "Crrrk," says the colander. Rinko drops the screwdriver. "Crrrk... hello? Hello? Who's singing there?"
  Rinko face shocked
  Rinko pose surprised
Rinko: (It speaks our language. They've been LISTENING, Chief!)
  face moved
  push
others Voice
Voice: This is Egon, lorry nine, on the coast road. I've got fog like soup, and no station but yours. Could you play that again?
  Rinko face puzzled
- She looks up at the round window, and all the things behind it. She looks at the microphone.
  Rinko face smile

choose
  Well, he's also far away. -> far agree
label far
music commu_heart
Rinko: Hello, Egon. This is the theatre. Where are you trying to get to?
  face smile
  pose relax
Voice: Home.
Rinko: Right. Then we'll stay on until you're there.
  face moved
  push
- She plays it twenty-six times. At ten past four there's the sound of a handbrake, and of a dog going out of its mind with joy. Out past Mars the song's still travelling. But this one has arrived.
  Rinko face relieved
result auto
