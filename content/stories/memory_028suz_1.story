title A Little Flat
synopsis On the roof lives an F sharp. Suzume wants to help it.

scene roof_day
music commu_day

- Suzume is lying on her stomach behind the chimney. All you can see of her is two shoes.
cast Suzume
Suzume: Down, {P}! It's singing!
  come below
  face serious
  pose serious
- There's a sparrow on the lightning conductor. It opens its beak, gives everything it's got, and is wrong.
  Suzume face exasperated
Suzume: Do you hear that? It wants an F sharp! And it comes out a bit too low! Every morning! I can't lie in bed any more!
  face displeased
  pose hurry

choose
  Sing it the right one. -> sing 10
  Leave it as it is. -> leave 20 right
  Earplugs. -> plugs 0 wrong

label plugs
Suzume: For the sparrow?!
  face shocked
  refuse
jump try
label leave
Suzume: But it'll never find anybody! Would you marry somebody who's a bit too low?
  face troubled_smile
  pose scold
jump try
label sing
Suzume: Exactly! A singing lesson! From hero to hero!
  face bold
  nod

label try
music commu_comic
- She stands up, in her full height, and sings it an F sharp. It's so right that three windows hum along.
  Suzume face bold
  Suzume pose start
- The sparrow listens with its head on one side. Then it sings back. Exactly as before. Only louder, so that she can understand it better.
  Suzume face shocked
Suzume: It's correcting me!
  face shocked
  pose surprised
- They keep it up until noon. In the yard people are laying bets.
  Suzume face displeased

scene roof_day Suzume
music commu_dusk
Suzume: I had a teacher who said: "Suzume, you always hear what's wrong. That's a gift." And since then I can't hear anything else.
  face sad
  pose sad
  push
Suzume: When Mirea sings, I hear the third note. When it rains, I hear which gutter. I'd like to just once... simply hear it.
  face anxious
- Then there's a second voice. It comes from the weathercock, it's very small, and it's also a bit too low. By exactly the same amount.
  Suzume face surprised
  Suzume pose surprised
- The first sparrow is so surprised that it nearly falls off. Then both of them sing. And between them, quite by itself, it's right.
  Suzume face moved
music commu_heart
shot all
Suzume: ...They were in tune the whole time. Only not with me.
  face moved
  push
choose
  What does it sound like now? -> now notice
label now
- She sits up straight, and closes her eyes. It's the first time you've seen her listening with her shoulders down.
  Suzume eyes close
  Suzume face relieved
Suzume: Like two sparrows.
  face bright
  pose glad
result auto
