title Knight to F4
synopsis Orlin has been playing the same game of chess for six years. By post.

wears Orlin pr 1
wears Orlin ex 1
scene library Orlin
music commu_dusk

- One table in the second-hand bookshop isn't for sale. On it there's a game of chess, and beside it a shoe box full of postcards.
  Orlin face thinking
Orlin: Good evening, {P}. Please don't breathe towards the bishop.
  face normal
  pose think
P: Who's winning?
Orlin: It's too early to say. We only began six years ago.
  face normal
- One card a month. She doesn't know who writes them. There's a move on each, and the letter M, and sometimes something about the weather.
  Orlin face smile
  Orlin pose relax
Orlin: M. is patient, left-handed, and doesn't like rain. We've never exchanged a word that wasn't necessary. It's the closest friendship I've got.
  face smile
  pose relax

- Today there's a new card. Orlin has already read it. She's read it so often that it's gone soft at the corners.
  Orlin face troubled_smile
Orlin: "Knight to F4." But M. hasn't got any knights. I took the last one, two winters ago. I apologised at the time.
  face troubled_smile
  pose sad

choose
  Perhaps it's a mistake. -> mistake 5
  Perhaps M. is cheating. -> cheat 5
  Perhaps it isn't a move. -> move 20 right

label mistake
Orlin: M. thinks for a month about every move. One doesn't make a mistake for a month.
  face displeased
jump wait
label cheat
- She looks at you as if you'd put a wet glass on a piano.
  Orlin face reluctant
Orlin: I'll pretend that that was the radiator.
  face bored
jump wait
label move
- She opens her mouth. She closes it again. She thinks four moves ahead, and you can see her get stuck after the second one.
  Orlin face surprised

label wait
Orlin: I've tried every answer. I even rang up a grandmaster. He asked whether I was eating properly.
  face thinking
  pose serious

scene wings Orlin
  Orlin wears 2
music commu_tense
- Saturday, ten to eight. Behind the curtain everybody's hopping up and down. Orlin stands at the peephole, because she likes to know the position before she begins.
  Orlin face serious
Orlin: A is empty. B, a family. C, two people who've had a quarrel. D, the man with the hat. E...
  face normal
  pose relax
- It's suddenly very quiet beside you.
  Orlin face surprised
  Orlin pose surprised
Orlin: {P}. How are the seats numbered here?
  face surprised
  push

choose
  Rows have letters. -> rows agree
label rows
music commu_heart
- Row F, seat 4. There's an old lady in a raincoat, although it isn't raining. She's holding her programme with her left hand. And in her right one, on her knee, is something small, made of wood.
  Orlin face moved
Orlin: That's my knight. I mean, it's hers. From her board. She's brought him along.
  face moved
  push
Orlin: I didn't see that coming. I've seen everything coming since I was nine.
  face shocked
  pose shy

scene hall Orlin
  Orlin sit relax
music commu_heart
- After the last song the hall is empty, but for two people in row F. They've been sitting side by side for half an hour, and haven't said a word that wasn't necessary.
  Orlin face relieved
- When you come to switch off the lights, there's a new card in Orlin's hand. It hasn't got a stamp on it.
  Orlin face smile
P: Well? What's her answer?
Orlin: "Your move. Tea?"
  face smile
  pose glad
result auto
