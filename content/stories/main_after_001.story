title Row M, Seat Nine
synopsis After the last song somebody sits there who isn't on the list.
others Odo = odo_001, Mr Brandt = brandt_001

wears Selka ex 1
wears Mirea ex 1
wears Tovane ex 1
scene stage Selka Mirea Tovane
  particles petals 0 2.4 -1.1
music commu_bloom

- The last note is gone. For one second there's no sound in the whole theatre. Then there's nothing but sound.
  Mirea face moved
  Selka face moved
  Tovane face surprised
Selka: They're standing! All of them! I can't count them when they're standing!
  face laugh
  pose cheer
Tovane: Then don't. Just this once.
  face smile
  pose relax
  Selka face moved
shot Mirea
Mirea: ...They sang the end with me. I forgot the last line, {P}, I really did, and then it came from out there.
  face moved
  pose glad
  push

scene hall Selka Tovane
music commu_dusk
- Half past ten. Four hundred and eleven coats have gone home. On the floor lie tickets, a glove and one very small shoe.
  Selka face smile
Selka: Four hundred and eleven. So it's a car park.
  face sad
  pose sad
  Tovane face sad
Tovane: One seat. I could have sat there. I'd even have stayed awake.
  face sad
  pose idle
- Then somebody clears his throat. In row M.
  Selka face surprised
  Selka pose surprised
  Tovane face surprised
  Tovane pose idle
Mr Brandt: I came in during the second song. The door was open. I would like to point out that this is against the fire regulations.
Selka: You were... here? The whole time? In four hundred and twelve?
  face shocked
  shake camera 0.02 8 @0-20
Mr Brandt: Something flew onto my desk. It had a seat number on it. I'm a man who respects numbers.
  Selka face moved
shot Selka
Selka: So do I!
  face laugh
  pose cheer
  push

cast Mirea Selka Tovane
shot all
Mirea: Then... then it's full, isn't it? Then we're a theatre?
  face anxious
  walk RUN_IN_LEFT
Mr Brandt: The form has two boxes. "Vacant" and "other". I have ticked "other".
  Mirea face surprised
  Tovane face bright
  Selka face thinking
Mr Brandt: The line below asks for reasons. I wrote: "They sing there." It was a very long line. I didn't need the rest of it.
  Mirea face moved
  Mirea pose glad
  Selka face crying
  Tovane face moved

choose
  Offer him a cup of tea. -> tea 15
  Give him a bucket. -> bucket 20 right
  Ask for the seat back. -> seat 10

label tea
Odo: I've only got the boiler's water. It tastes of theatre.
Mr Brandt: Then I'll have two cups.
jump leaving
label bucket
- He holds it like a baby. Then, very carefully, he knocks on it.
  Selka face curious
sound se_lumeth bong
- Bong.
  Selka face laugh
  Selka pose cheer
Mr Brandt: ...Goodness. That's an E flat.
  Selka face moved
jump leaving
label seat
Tovane: He can keep it. I've looked after it long enough.
  face smile
  pose relax

label leaving
music commu_heart
Mr Brandt: My mother brought me here. I was six. She'd bought one ticket, and I sat on her knees. She sang all the way home.
  Mirea face sad
  Tovane face moved
Mr Brandt: I had quite forgotten that, until your last song. Well. Good night. Next Saturday, I suppose?
Mirea: Next Saturday. Row M, seat nine. It'll always be free, Mr Brandt. I mean, it'll always be yours!
  face smile
  pose greet

scene stage Mirea
music commu_night
- Later there are only the lamps. Mirea goes from one to the next.
  Mirea face smile
Mirea: Good night, left one. Good night, middle one. Good night, you with the rattle.
  face smile
  pose relax
  push
- She sees you, and turns as pink as the curtain.
  Mirea face shocked
  Mirea blush 2
  Mirea pose shy
Mirea: You weren't supposed to... They work all evening, and nobody ever claps for them, {P}.
  face shy
- So you clap. It sounds small in such a big house. And then, high up in the dark, somebody else claps too. He's wearing gloves.
  Mirea face moved
Odo: Leave the poster up. I'll write a new date on it.
  Mirea face bright
  Mirea pose glad
result auto
