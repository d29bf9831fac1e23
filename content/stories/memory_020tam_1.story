title The Cat Says
synopsis Tamsin speaks cat. Today she's translating.

scene wings Tamsin
music commu_comic

- The theatre's cat is lying on the costume crate. Tamsin is standing in front of it, with her hands in the pockets of her hoodie. They've been talking for a while.
  Tamsin face bored
Tamsin: You're late, {P}. That's what she says. I don't care either way.
  face bored
P: Tell her there was a meeting.
  Tamsin face thinking
- Tamsin makes a small sound, somewhere between a door and a question. The cat opens one eye.
  Tamsin face normal
  Tamsin pose greet
Tamsin: She says there's always a meeting. She's counted the lights in your office. On Monday it was one o'clock.
  face displeased
  pose scold

choose
  She's very observant. -> observant 15
  Why is a cat awake at one? -> awake 10
  Is there a sandwich missing? -> sandwich 5

label sandwich
Tamsin: She says you left it lying there. For two days. She says somebody who doesn't eat their sandwich doesn't deserve one.
  face bored
jump on
label awake
- There's a short pause. The cat washes its ear. Tamsin looks at the ceiling.
  Tamsin face troubled_smile
Tamsin: She was just passing.
  face sulking
jump on
label observant
Tamsin: She'd deny it.
  face wink_right
jump on

label on
Tamsin: Then she says that last Thursday's show was good. The bit where you stood in the wings and mouthed the words. She thought it was... it's hard to translate. There's no word.
  face thinking
  pose think
P: Nice?
Tamsin: She'd scratch you for that.
  face displeased
- You look at the cat. It's lying on its side, with its mouth open. It's got a paw over its nose.
  Tamsin face normal
P: Tamsin? She's asleep.
  Tamsin face surprised
  push
Tamsin: ...They talk in their sleep.
  face shy
  blush 1
  pose shy

scene roof Tamsin
  Tamsin sit relax
music commu_night
- In the evening there are seven of them up on the roof, and a saucer for each. Tamsin's sitting in the middle, on an upside-down bucket.
  Tamsin face smile
P: What do they say?
Tamsin: Nothing. They're eating. You don't always have to say something.
  face relieved
  pose relax
- For a while you listen to seven small tongues. Then you clear your throat, and turn to the fat grey one.
  Tamsin face curious

choose
  "Tell Tamsin she's a good friend." -> friend 20 right
  "Tell Tamsin I'll go home at eight." -> eight 15
  "Tell Tamsin to wear a coat." -> coat 10

label friend
P: ...And that I'm glad somebody sees the light in my window.
jump grey
label eight
P: ...On the dot. And with the sandwich.
jump grey
label coat
P: ...It's cold up here, and she isn't made of fur. Even though she thinks so.

label grey
music commu_heart
- The fat grey one looks at you for a long time. It looks at Tamsin. Then it says, very clearly: "Mrow."
  Tamsin face surprised
  Tamsin pose surprised
P: And? What does that mean?
- Tamsin counts the saucers. There are seven. She counts them again, to be on the safe side.
  Tamsin face shy
  Tamsin blush 2
Tamsin: "Same here."
  face shy
  push
- It's only on the stairs that she says something else, quietly, and to nobody in particular.
  Tamsin face scheming
Tamsin: Her accent's terrible, by the way.
  face wink_right
  pose own
result auto
