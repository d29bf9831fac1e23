title The Other End of the Telephone
synopsis After the fair somebody wants to send a yodel home.
place Old harbour, at the end of the pier
situation The tents are folded up
others Sailor

scene harbour_half Liesel
  Liesel sit relax
music commu_night

- Half of the lanterns are out. Liesel's sitting on a coil of rope, with a hot lemon, and whispering. She isn't allowed to do anything else until Tuesday.
  Liesel face smile
Sailor: Excuse me. You're the one with the voice?
  Liesel face curious
- He's young, and he's got a sea bag. He's turning his cap round and round, like somebody steering.
  Liesel face smile
Sailor: I'm from the mountains. From the back, where it's steep. My ship's leaving at midnight. And I thought... when you called for that child today, it sounded like home. Like my mother, when the soup's ready.
  Liesel face moved
  push

choose shares
  She can't. Her throat... -> throat 5
  Ask for his mother's name. -> name 10 right
  There's a telephone over there. -> phone 0 wrong

label phone
Sailor: We haven't got one. We've got a hill opposite.
  Liesel face serious
Liesel: (That's better anyway.)
  face serious
jump try
label throat
- Liesel puts the lemon down. She's got a look on her face that you know. It usually comes before something falls off a shelf.
  Liesel face bold
jump try
label name
Sailor: Resi. But everybody just calls: "Hoi!"
  Liesel face smile

label try
- She gets up. She takes a breath. Out comes something like a gate in the fog. She tries again. It's a smaller gate.
  Liesel stand solo 1
  Liesel face sad
  Liesel pose sad
Liesel: (It's gone. {P}, it's never been GONE before.)
  face crying

choose shares
  Teach him how it goes. -> teach 10 right
  Try with the megaphone. -> mega 5
  Write it down for her. -> letter 5 wrong

label letter
- The sailor finds a pencil. "How do you spell it?" he asks. Nobody knows. It's never had to hold still before.
  Liesel face thinking
jump teach
label mega
- The megaphone makes the gate larger. A seagull answers. It was a misunderstanding.
  Liesel face troubled_smile
label teach
- She looks at you. Then she looks at him. She puts his hands round his mouth, and presses with two fingers, here, below the ribs, where it's kept.
  Liesel face serious
  Liesel pose start
music commu_heart
Sailor: I can't do that. I've always only been the one who came when he was called.
  Liesel face smile
Liesel: (Then you know how it goes.)
  face smile
  push
- The first one breaks. So does the second. The third one goes out over the water, and over the roofs, and up, towards the back, where it's steep.
  Liesel face bright
- Nothing. The ship's bell is ringing. He picks up his bag.
  Liesel face anxious
- And then there's something. So far away that it might also be a star falling over. "...Hoi!"
  Liesel face shocked
  Liesel pose surprised
Sailor: She says I should wear a scarf.
  Liesel face laugh
  Liesel pose glad
result auto
