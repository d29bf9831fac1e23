title An Oyster Called Maybe
synopsis Nerine opens four hundred oysters a year. There's one that she doesn't.

scene beach Nerine
music commu_day

- Six in the morning. Nerine comes out of the sea with seaweed behind one ear, and a net full of oysters.
  Nerine face bright
Nerine: Good morning, {P}! Guess how many have got a pearl in them today!
  face bright
  pose greet
P: All of them?
Nerine: None! It's always none! But it's a different none every time!
  face laugh
  pose enjoy
- She opens them with a butter knife and a flick of the wrist, and says "excuse me" to each. Sand. Half a shell. A very small, very surprised shrimp.
  Nerine face smile
- There's a soup bowl on the rock beside her, with one more oyster in it. This one's as big as a fist, and old, and rather crooked, and it's got a blue ribbon on.
  Nerine face smile

choose
  What about that one? -> that 15 right
  Shall I open it for you? -> open 5
  It's wearing a ribbon. -> ribbon 10

label open
- She's got both arms round the soup bowl before you've finished the sentence.
  Nerine face shocked
  Nerine pose surprised
jump name
label ribbon
Nerine: It was her birthday. I don't know which one.
  face shy
jump name
label that

label name
Nerine: That's Maybe. I found her on my first dive. She's been with me for six years.
  face shy
  pose shy
P: And what's inside?
Nerine: Maybe!
  face bright
- You understand it only after a while. As long as it's shut, there's a pearl in it. The biggest one in the bay, probably. Nerine has already spent it three times over.
  Nerine face thinking

scene cafe Nerine
music commu_comic
- The bowl comes along everywhere. To the lessons. To the dentist. In the café it's got a seat of its own.
  Nerine face smile
Nerine: My brothers say I'm a coward. They say: "Open it, then you'll know." But what do I do then, with knowing?
  face troubled_smile
  pose sad
  push
Nerine: It's like with the auditions, {P}. I'd got the letter. I carried it about with me for two weeks. It was the best two weeks. I'd been taken, every single day.
  face shy

choose
  And when you opened it? -> opened
  I wrote that letter. -> wrote

label wrote
P: I waited for two weeks for an answer. I thought you didn't want to.
  Nerine face shocked
Nerine: Oh! Were you... was I YOUR oyster?
  face shocked
jump song
label opened
Nerine: Then I'd been taken. It was nice, too. But it was only once.
  face smile

label song
scene beach Nerine
  Nerine sit relax
music commu_dusk
- It happens on a Thursday, without anybody having done a thing. Nerine's sitting on her rock, and humming the new song to herself. She's got her feet in the water.
  Nerine face relieved
- "Click."
  Nerine face surprised
P: What was that?
  Nerine face shocked
Nerine: That was... {P}. She's opened the door.
  face shocked
  push
- It's only a crack, as wide as a coin. It's dark in there. Nerine has shut her eyes tight. She's holding the bowl out to you, as far away as her arms will go.
  Nerine eyes close
Nerine: You look. And then don't tell me. Or do. No! ...Is it big?
  face anxious

choose timed
  There's somebody in there. -> somebody notice
label somebody
- She opens one eye. Out of the crack, two others are looking back at her. They're on stalks. Below them is a pair of pincers, no bigger than a grain of rice.
  Nerine eyes open
  Nerine face surprised
music commu_heart
Nerine: A crab! She's let a room!
  face moved
  pose glad
P: So there's no pearl.
Nerine: For six years she's had somebody living with her, and never said a word! And I thought I was keeping HER company!
  face laugh
- She takes off the ribbon. She carries the bowl in, up to her hips, and lets it go down very slowly. For a while you can see two tiny eyes. Then there's only the sun on the water.
  Nerine face moved
Nerine: I think she was waiting until I'd got somebody, too.
  face smile
  push
- The soup bowl's in the lounge now. There's a letter in it. Nerine hasn't opened it yet. She says it's probably wonderful.
  Nerine face bright
  Nerine pose own
result auto
