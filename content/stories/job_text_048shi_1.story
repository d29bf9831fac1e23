title Books by Lamplight
place The second-hand bookshop, open until midnight
situation A customer, and a book without a name
others Old Lady

scene library Shiori
music commu_dusk

Old Lady: I don't know what it's called. I don't know who wrote it, either. It was blue, and I cried on page ninety.
  Shiori face curious
Shiori: When was that?
  face curious
Old Lady: On a train. I was nineteen.
  Shiori face moved
- There are nine thousand books in here. Shiori looks along the shelves as others look round a room full of friends.
  Shiori face thinking
  Shiori pose think

choose
  Look among the blue ones. -> blue 10
  Ask what happened on page ninety. -> page 10
  Make some tea first. -> tea 10

label blue
Shiori: They don't stay blue, {P}. After sixty years, most of them are the colour of tea.
  face smile
jump line
label page
Old Lady: Somebody waited. I only remember that I wanted to shout into the book: turn round!
  Shiori face surprised
jump line
label tea
- It's a good idea. With a cup in her hands the lady remembers that it smelt of oranges. That was the train, though.
  Shiori face smile

label line
- Shiori goes quite still. Then she begins to speak, very softly, and without a book.
  Shiori eyes close
music commu_heart
Shiori: "He'd only come to say that the boat had been mended. He stood at the gate until the light went out, and then he said it to the gate."
  face moved
  push
- The lady has put her hand to her mouth. It's quiet. Up on the ladder, third shelf, there's a gap just as wide as two fingers, and beside it something that used to be blue.
  Shiori eyes open
  Shiori face smile
Shiori: Page ninety. He does turn round, you know. But not before a hundred and four.
  face smile
  pose greet
