title Wish You Were Here
synopsis Perrin has written a postcard to every place she's ever been. One's missing.

scene station_empty Perrin
  Perrin sit relax
music commu_dusk

- Platform two. Perrin's sitting on her rucksack, with a pen behind her ear, and looking at the board. She knows it by heart. She likes it when it rattles.
  Perrin face smile
Perrin: Hi, {P}. I'm not leaving. I'm only looking.
  face wink_right
  pose greet
P: Your rucksack's packed.
Perrin: It always is. It took me a minute. It's for the feeling.
  face smile
- She's got a tin with her. There are three hundred and twelve postcards in it. Lighthouses, donkeys, a bridge by night. All of them are written on. None has got an address.
  Perrin face normal

choose
  Who are they for? -> who 20 right
  Which one's the best? -> best 10
  You've forgotten the stamps. -> stamps 5

label best
Perrin: This one. You can't see anything on it. It was foggy. They sold it all the same. I liked that about them.
  face laugh
jump addr
label stamps
Perrin: Nope. I've got stamps. It's the other half that's missing.
  face troubled_smile
jump addr
label who
- The board rattles. Ten past eight to the coast. She waits until it's finished.
  Perrin face thinking

label addr
Perrin: It's a bit silly. I always write: "It's lovely here. Wish you were here." And then there's this line on the right, where you're supposed to put somebody. And by then the bus is coming.
  face shy
  pose shy
  push
- The train pulls in. Doors open. Someone gets out, someone gets in. It could hardly be simpler.
  background station
  Perrin face curious
  Perrin look 40 0
P: Have you got one from here?
Perrin: From here? From HERE here? No. You don't buy a postcard of the place where... oh.
  face surprised

wipe lobby Perrin
music commu_comic
- The ticket booth sells exactly one. It's of the theatre, from the front, in colours that have never existed. There's a tram on it, and a thumb.
  Perrin face laugh
Perrin: That's the ugliest one I've ever seen. I'll take it!
  face laugh
  pose enjoy
- She writes it on the stairs. "It's lovely here." That goes quickly. Then comes the line on the right. She chews on the pen.
  Perrin face thinking
  Perrin sit think

choose
  Write to Rita. -> rita
  Write to yourself. -> self

label rita
Perrin: Rita's sitting over there. She's waving.
  face smile
P: Then write to whoever's going to be here on Thursday.
  Perrin face curious
label self
Perrin: To me? But I haven't got an... what am I called, if I live here?
  face curious
- You tell her. It's a street, and a number. You spell it for her. She writes it very slowly, in capitals, like something that could still fly away.
  Perrin face serious

scene station_empty Perrin
music commu_tense
- On Wednesday evening she's back on platform two. The rucksack, the pen, the tin. She isn't only looking.
  Perrin face troubled_smile
Perrin: It was nice, {P}. Really. It's just, when it's this nice, I'm usually gone already. I don't know what comes after it.
  face sad
  pose sad
  push
- "Ten past eight," rattles the board. "Everywhere." The door opens. There's a seat by the window.
  background station @100
  Perrin face anxious

choose timed
  Your post comes tomorrow. -> post
  Take care of yourself. -> care

label care
- She's got one foot on the step. She turns round again, like somebody who's left the gas on.
  Perrin face curious
Perrin: What day's tomorrow?
  face surprised
label post
Perrin: ...Oh no.
  face shocked
  pose surprised
P: Somebody ought to be at home.
- The train can't wait. She can. She finds it out at that very moment.
  background station_empty @40
  Perrin face shy

scene lobby Perrin
  Perrin sit relax
music commu_heart
- Thursday, twenty to ten. She's been sitting on the stairs since seven, with her hair combed. The postman's got a parcel for Noemi, a bill, and something in impossible colours.
  Perrin face bright
Perrin: "It's lovely here. Wish you were here. Perrin."
  face moved
  push
- She reads it twice. She looks round, at the stairs, at the ticket booth, at you.
  Perrin face smile
Perrin: I am.
  face crying
  blush 1
- Her rucksack's still packed. It takes a minute. But there's a nail in the wall above it now, and on the nail hangs a tram, a theatre, and a thumb.
  Perrin face bright
  Perrin pose own
result auto
