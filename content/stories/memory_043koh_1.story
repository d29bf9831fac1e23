title Sunday, Regardless
synopsis On Sunday there's a picnic. The weather has been informed.

scene theatre_rain Koharu
music commu_comic

- It's raining. It's been raining since Thursday. Koharu is standing in front of the theatre, with a picnic basket on each arm, looking at the sky like a teacher at the back row.
  Koharu face serious
Koharu: I said Sunday. I wrote it on the calendar. It's had all week to get it over with.
  face displeased
  pose scold
P: We could put it off.
Koharu: You don't put off a Sunday, {P}. Then it's a Monday.
  face serious
- It thunders. She opens the first basket, takes out a napkin, dries off the thunder, and folds the napkin up again.
  Koharu face normal

choose
  Where would you like to sit? -> sit 20 right
  You're soaking wet. -> wet 10
  I'm not hungry. -> hungry 5

label wet
Koharu: I'm dressed for late summer. If it isn't, then that's its problem.
  face bold
jump in
label hungry
- She doesn't say anything. She takes out a small box, and writes your name on it. You'll see why later on.
  Koharu face scheming
jump in
label sit
Koharu: On the meadow. As planned. I've only got to move it.
  face thinking

label in
scene hall_meadow Koharu
music commu_day
- So on Sunday at noon there's a meadow in the great hall. It lies between rows D and K. It's made of every green blanket in the house, two rubber plants, and a paper bee on a wire.
  Koharu face relieved
  Koharu pose relax
P: You've thought of everything.
Koharu: The ants were difficult. I've asked Selka to walk about a bit.
  face serious
- Everybody's come. Everybody gets a box. In Bretta's there are sandwiches in the shape of bricks. In Tovane's there's a pillow, and it can be eaten.
  Koharu face smile
- One box is left over. It's got no name on it.
  Koharu face normal

choose
  You've counted wrong. -> wrong
  Who's that one for? -> who

label wrong
Koharu: I've never counted wrong in my life. People only ever count too few.
  face displeased
label who
Koharu: For the one who says: "Oh no, thank you, I'm not hungry."
  face smile
  pose think
P: Who says that?
Koharu: I did. For a whole year. At school they always asked, in the beginning. I said it very politely. They believed me.
  face sad
  push
- She straightens the bee.
  Koharu face troubled_smile
Koharu: So I always pack one more. It isn't for whoever asks. It's for whoever doesn't.
  face normal

others Postman
scene hall_meadow Koharu
music commu_heart
- At half past two the door opens. Somebody in a dripping cape is standing there, with a parcel. He's left a trail behind him, all the way from the street. There's half a leaf on his cap.
  Koharu face curious
Postman: Sign here, please. ...Is that a bee?
  Koharu face smile
Koharu: Would you like something to eat?
  face smile
  pose greet
Postman: Oh no, thank you. I'm not hungry.
  Koharu face moved
- All at once it's completely quiet on the meadow. Thirty people are looking at one box.
  Koharu face bright
Koharu: I know. It's been ready since this morning.
  face bright
  pose glad
  push
- He stays until four. He knows a song about a donkey, with thirteen verses. By verse six nobody can hear the rain any more.
  Koharu face relieved
  Koharu sit relax
- By verse nine there isn't any. It's simply stopped, and a bit of sun comes in through the little window above the gallery, rather embarrassed, and lies down on the blanket next to the cheese.
  Koharu face surprised
P: Koharu! It's stopped! We could go outside!
- She looks at the sunbeam. She thinks about it for as long as it deserves.
  Koharu face scheming
Koharu: Now it can wait, too.
  face wink_right
  pose own
result auto
