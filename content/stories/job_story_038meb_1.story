title Number Thirty-One
synopsis Thirty kites have landed. Mebuki's still holding a string.
place The meadow above the town
situation When the grass gets damp
others Kite Master

scene hill_dusk Mebuki
music commu_dusk

Kite Master: Twenty-eight, twenty-nine, thirty. All there! All whole! You can let go now, my dear.
  Mebuki face curious
Mebuki: Then whose is this one?
  face curious
  pose think
- There's a string in her hand. It goes up over the hut, over the pines, and then you can't see it any more. But it's pulling.
  Mebuki face surprised
Kite Master: We had thirty. I've counted them every year for fifty years.
  Mebuki face thinking
Mebuki: It was hanging in the hawthorn. I only wanted to untangle it. And then it woke up.
  face shy
  push

choose shares
  Wind it in. -> wind 5
  Cut the string. -> cut 0 wrong
  Ask it what it wants. -> ask 10 right

label cut
- You've got a pocket knife. Mebuki looks at it the way she looks at hail.
  Mebuki face anxious
Mebuki: It's held on for so long. We can't be the ones who let go first.
  face serious
jump wait
label wind
- You wind. There's more and more string, and it's getting older and older. First it's nylon. Then it's twine. Then it's something that somebody's grandmother has knotted together.
  Mebuki face surprised
jump wait
label ask
- She closes her eyes, and puts the string to her ear.
  Mebuki eyes close
Mebuki: It says it'll be down in a moment. It only wants to see the lights go on.
  face smile

label wait
- So you sit down. Mebuki's good at that. Down in the town one window after the other turns yellow. The Kite Master ought to have gone home long ago. He's still standing there.
  Mebuki eyes open
  Mebuki face relieved
  Mebuki sit relax
Kite Master: At the very first festival one got away. The string slipped through a little boy's fingers. He looked for it for a week.
  Mebuki face moved

choose shares
  What did it look like? -> look 5
  Give him the string. -> give 10 right
  Tie it to the fence. -> fence 5 wrong

label fence
Mebuki: Then it'd think nobody had waited.
  face sad
jump give
label look
Kite Master: Newspaper. With a face on it. The face had only one eye, because the paint ran out.
  Mebuki face thinking
label give
music commu_heart
- Mebuki gets up. She takes the old man's hand, opens it like a bud, and puts the string in it. He doesn't say anything. His fingers know how it's done.
  Mebuki stand solo 1
  Mebuki face smile
  push
- It comes down very slowly, in circles, like somebody who isn't quite sure of the address. It's yellow. It's mostly holes. It lands on his shoes, and looks up at him, with its one eye.
  Mebuki face moved
Kite Master: ...Thirty-one.
  Mebuki face bright
Mebuki: You see? It was only late.
  face bright
  pose glad
result auto
