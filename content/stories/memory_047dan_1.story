title A Huddle of Two
synopsis "Mine!" calls Danica, and she always means it.

wears Danica pr 1
wears Danica ex 1
scene studio Danica
music commu_comic

- A pencil rolls off the piano.
  Danica face normal
Danica: MINE!
  face bold
  pose start
- She's got it, a hand's breadth above the floor. She's also got the music stand, your coffee and a fly.
  Danica face bright
Danica: Sorry, {P}. It's a reflex.
  face laugh
P: The telephone's...
Danica: MINE!
  face bold
- "Lumeth Theatre, Danica, hello! The boiler? Mine! ...The roof? Mine! ...A hundred chairs? When? MINE!"
  Danica face bright

choose
  You can't do all of that. -> all 10
  I'll take the chairs. -> chairs 20 right
  Whose is the solo? -> solo 15

label all
Danica: If I don't, it touches the floor. Then it's a point for the others!
  face serious
jump song
label chairs
- She looks at you in a funny way. As if somebody had passed to her from the wrong side of the net.
  Danica face surprised
jump song
label solo
- It's suddenly so quiet that you can hear the fly. She's let go of it.
  Danica face shocked

label song
P: Anyway, the new song has a solo in the middle. Sixteen bars. Everybody else leaves the stage. It's yours.
  Danica face puzzled
Danica: ...Whose?
  face anxious

scene wings Danica
  Danica wears 2
music commu_tense
- Saturday, second half. On stage six of them are singing. In a minute and a half there'll only be one. She's standing beside you, and bouncing on the balls of her feet.
  Danica face anxious
  Danica pose hurry
Danica: I've never stood on a court by myself, {P}. It's too big. Who covers the back left? If I drop a word, nobody gets under it.
  face anxious
- Six girls, six towels, six water bottles, that's how she knows it. She looks to the left, where there's always somebody. There's a fire extinguisher.
  Danica face sad

choose timed
  What do you do before a match? -> match
  You'll manage. -> manage

label manage
Danica: "You'll." That's such a lonely word.
  face crying
label match
Danica: We huddle! Heads together, arms round, and then I say something loud, and all of them say "HO!"
  face troubled_smile
- One minute to go. You put down your clipboard.
  Danica face curious
P: Right. Heads together.
  Danica face surprised
  Danica pose surprised
Danica: But there are only two of us.
  face surprised
P: Arms round.
- She puts her forehead against yours, and her arms round your shoulders. It's dark in there, and smells of liniment. You can feel her heart slowing down. Then she takes a deep breath, for something loud.
  Danica eyes close
  Danica face serious
Danica: {P}...
  face relieved
  push
- Nothing loud comes.
  Danica face shy
Danica: ...A huddle of two is just a hug, isn't it?
  eyes open
  face shy
  blush 2
P: Ho.
  Danica face laugh

scene stage Danica
music commu_heart
- She sings the sixteen bars. Nobody covers the back left. In bar nine she drops a word. You can see it falling.
  Danica face shocked
- And three hundred people catch it. They know the words. They've been standing there all along, on the other side, with their arms out.
  Danica face moved
  push
- After the show a pencil rolls off the piano.
  Danica face curious
  Danica pose relax
- She watches it. It takes great effort. Her fingers are twitching.
  Danica face troubled_smile
Danica: ...Yours?
  face bright
- You don't get it. It breaks in two. She says it was a very good attempt.
  Danica face laugh
  Danica pose cheer glad
result auto
