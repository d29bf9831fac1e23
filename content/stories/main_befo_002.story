title An Answer to Nobody in Particular
synopsis One letter is left over. It has no name, no street, and hardly any ink.
others Odo = odo_001

wears Dorote pr 1
wears Dorote ex 1
scene hall Dorote Ayune
music commu_dusk

- A hundred and eleven answers are on their way. The hundred and twelfth letter lies on the edge of the stage, on a towel.
  Dorote face sad
  Ayune face troubled_smile
Dorote: I've tried candlelight, and vinegar, and asking nicely. It says "please" and "umbrella", and in between is an ocean.
  face troubled_smile
  pose sad
Ayune: Perhaps it isn't shy. Perhaps it's only waiting for the right vase.
  face smile
  pose relax

wipe attic Rinko Dorote
music commu_comic
- Rinko has taken it up to the attic, where she has built something out of a lamp, a sieve and half a bicycle.
  Rinko face serious
Rinko: If I turn it this way, the pen's scratches throw a shadow. Don't breathe. That means you, bicycle.
  face serious
  pose serious
  Dorote face curious
Rinko: "...hope that you don't mind... there was nothing for you again today, and I thought..." That's all. The rest is really gone.
  face troubled_smile
  pose think
  Dorote face moved
shot Dorote
Dorote: Nothing for you again today. For whom?
  face surprised
  push
shot all

choose timed
  For the letterbox! -> box 20 right
  For the soup? -> soup 5
  For the umbrella? -> umbrella 10

label soup
Rinko: Who writes to a theatre about soup?
  face bored
  refuse
Dorote: ...Seven people. I've answered them.
  face shy
  pose shy
jump sing
label umbrella
Dorote: An umbrella that never gets any post. {P}, that's the saddest thing that I've ever heard of.
  face crying
  pose sad
jump sing
label box
Rinko: Somebody kept an eye on the letterbox. Every day. And when nobody had written to it, they did.
  face surprised
  pose start
  Dorote face moved

label sing
scene stage Ayune Dorote Rinko
music commu_heart
Ayune: If you don't know where somebody lives, you can still put flowers where they'll walk past.
  face thinking
  pose think
Dorote: A letter to everybody at once. That's... {P}! That's a song!
  face bright
  pose surprised
  Rinko face surprised
Rinko: Radio has worked like that for a hundred years. You never know who's there. You say good evening anyway.
  face smile
  nod

music commu_bloom
- They hang all hundred and twelve of them up, on strings, from the gallery to the last row. When the door opens, the whole hall turns its pages.
  background stage_letters @30
  Ayune face moved
  Dorote face moved
  Rinko face smile
Odo: And if they don't come?
  Dorote face anxious
Dorote: Then we'll sing it again tomorrow. They wrote for eleven years, Odo. We can manage a week.
  face serious
  pose serious

choose
  How will you address it? -> address
  Leave a seat by the door. -> seat

label address
Dorote: "Dear you."
  face shy
  blush 1
  pose shy
  push
jump curtain
label seat
Odo: Row M is taken. I'll bring the stool from the boiler room. It's very popular.
  Rinko face smile

label curtain
scene wings Dorote
  Dorote wears 2
music commu_tense
- Saturday evening. It's raining. The hall is full, and smells of coats.
  Dorote face anxious
Dorote: I've written eight hundred letters in my life, {P}. I've always been out of the room when they were read.
  face anxious
  pose shy
P: Tonight you have to stay.
- She looks at her hands. There's ink on three fingers. She doesn't wipe it off.
  Dorote face serious
Dorote: Then I'd better write clearly.
  face smile
  nod
  push
result auto
