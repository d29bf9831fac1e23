title It Took the Stairs
synopsis Odo hasn't laughed for forty years. Thalia has given herself a week.

others Odo = odo_001
wears Thalia pr 1
wears Thalia ex 1
scene lobby Thalia
music commu_comic

Thalia: A horse comes into a theatre. The lady at the till says... haha! She says... hahaha!
  face laugh
  pose cheer
- She has to hold on to the wall. You wait. The cloakroom waits. Somewhere in there, there's still a horse.
  Thalia face laugh
Thalia: Sorry! Once more! "Why the long..." hahahaha!
  face laugh
P: You always laugh before the end.
Thalia: I know how it ends! It's so good!
  face bright
  pose enjoy
- Behind the counter Odo is oiling a padlock. He looks after the doors here. He's done that for forty years, and in all that time nobody's ever seen his teeth.
  Thalia face curious
Thalia: {P}, I'm going to make HIM laugh. By Sunday. If I can't do that, I'll give up comedy and learn something sensible. Tuba.
  face bold
  pose start

choose
  Try the horse. -> horse 10
  Try the custard pie. -> pie 15
  Try it without laughing. -> without 20 right

label horse
Thalia: ...and the lady says: "Why the long face?"
  face bright
Odo: Because it's a horse.
  Thalia face puzzled
jump week
label pie
- It's a very good pie. It hits the mark. Odo wipes one eye free with his finger, and tastes it.
  Thalia face curious
Odo: Could do with more vanilla.
  Thalia face exasperated
jump week
label without
- She bites her lip. She gets through the entire joke, with tears in her eyes and cheeks like a hamster. So that's how it ends.
  Thalia face shy
Odo: Hm.
  Thalia face surprised

label week
- Tuesday: the one with the goat. Wednesday: the one with the two goats. On Thursday she falls down the stairs, which wasn't planned, but was very well timed. Odo helps her up.
  Thalia face troubled_smile
  Thalia pose hurry

scene wings Thalia
  Thalia wears 2
  Thalia sit sad
music commu_dusk
- On Saturday evening she's sitting behind the scenery, on a crate. You've never seen her with her mouth shut for so long.
  Thalia face sad
Thalia: Do you know why I laugh first, {P}? So that at least one person does.
  face sad
  push

choose
  I always laugh. -> always
  Tell me one. A bad one. -> bad

label always
Thalia: You laugh because I'm laughing! That's infection! That isn't a joke, that's a cold!
  face displeased
label bad
Thalia: ...What's brown and sits behind the scenery?
  face bored
P: I don't know.
Thalia: Me. I've had custard in my hair since Monday.
  face troubled_smile
- There's a small silence. Then it gets you, from below, where you can't do anything about it. She hasn't laughed first. She hasn't laughed at all. She's only staring at you.
  Thalia face surprised
Thalia: That... that wasn't even one!
  face shocked
  pose surprised

scene theatre Thalia
  Thalia wears 1
music commu_day
sound se_lumeth keys
- Sunday, eight in the morning. Thalia's standing in front of the theatre, and looking up tubas in the newspaper. Behind you Odo's unlocking the doors. First door. Second door. He stops.
  Thalia face normal
Odo: "Why the long face."
  Thalia face curious
- Something's happening to his moustache. It goes up on the left. It goes up on the right. A noise comes out from under it like a gate that hasn't been opened for forty years.
  Thalia face shocked
Odo: Hoo. Hoo hoo. Because... because it's a HORSE! Hoo hoo hoo!
  Thalia face moved
  Thalia pose glad
Thalia: That was on MONDAY!
  face shocked
Odo: Hoo! It took the stairs!
  Thalia face laugh
- He has to sit down on the steps. She sits down beside him. This time he's the one who's laughing first, and she comes in afterwards, and it's much, much better in that order.
  Thalia sit relax
  Thalia face laugh
  push
result auto
