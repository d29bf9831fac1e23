title Twenty Kilometres of Cake
synopsis Alba does this road in twelve minutes. Today she's got five layers on the back.

scene theatre Alba Pellia
music commu_comic

Pellia: Five layers! Cream! Sugar glass! It's for a wedding, at the lighthouse! It mustn't be shaken, tilted, or looked at too hard!
  face anxious
  pose hurry
Alba: Lighthouse? Twelve minutes! Ten, if the goose isn't on the road!
  face bold
  pose start
- Pellia looks at the motorbike. She looks at the cake. It's got a little sugar couple on top. They're holding on to each other rather tightly.
  Pellia face crying
Pellia: Alba. Please. SLOWLY.
  face crying
Alba: ...How does that work?
  face curious
  pose think

scene hill Alba
music commu_day
- It works like this: you sit at the back, with your arms round a cake, and Alba drives, and for the first time in its life the motorbike can hear birds.
  Alba face troubled_smile
Alba: I'm nearly falling over, {P}! You fall over at this speed! There's a man overtaking us, and he's got a wheelbarrow!
  face displeased
  pose hurry
P: He says good morning.
Alba: Good morning! ...What's he growing there?
  face curious

choose
  Pumpkins. -> pumpkins 10
  Ask him. -> ask 20 right
  Keep your eyes on the road. -> road 5

label road
Alba: There's so much of it! Usually it's just grey, and then it's over!
  face surprised
jump wall
label pumpkins
Alba: Here? I've driven past here four hundred times! Since when are there pumpkins?
  face shocked
jump wall
label ask
- He tells you. It takes two bends. At the third one you know what his pumpkins are called. The big one's called Ernest.
  Alba face laugh

label wall
- Kilometre six. There's a wall with a bench in front of it. Kilometre eight: a sign that says "Honey", and below it, smaller, "Hello, Alba".
  Alba face surprised
  Alba pose surprised
Alba: {P}! That's got my name on it!
  face shocked
- She stops. It's the first stop on this road that she's ever made. An old woman comes out, wiping her hands on her apron.
  Alba face curious
others Beekeeper
Beekeeper: Ah. So that's what you look like from the front.
  Alba face surprised
Beekeeper: You come by every day at ten to nine. Whoosh. Then I know that it's time to put the kettle on. I hung up the sign two years ago. One thinks to oneself: one day there'll be a red light.
  Alba face moved
  push
- Alba switches off the motor. She doesn't know where to put her hands. You've seen her get across a ravine on one wheel. She wasn't as pale then.
  Alba face anxious
Alba: I always thought nobody lived here. I thought it was all just... in between.
  face sad
  pose sad

choose timed
  Have we got time for tea? -> tea
  The wedding's at noon! -> wedding

label wedding
Beekeeper: Then take the honey along. And brake now and then. It does the garden good, when somebody looks at it.
  Alba face moved
jump light
label tea
- You've got time for half a cup. Alba drinks it standing, with her eyes on the road, like somebody waiting to see herself go by.
  Alba hold cup on
  Alba face smile

label light
scene beach Alba
music commu_bloom
- You arrive at the lighthouse after one hour and forty minutes. All five layers are there. So's the sugar couple. They've let go of each other a little, and are looking at the view.
  Alba face relieved
  Alba pose glad
Alba: An hour and forty! That's my worst time ever!
  face laugh
P: How was the road?
Alba: Long! It's so LONG, {P}! There's something on every bit of it!
  face moved
  push
- At ten to nine she still comes past the honey sign, whoosh. The kettle relies on it. But on the way back she's got all the time in the world, and Ernest is already as big as a wheel.
  Alba face bright
  Alba pose own
result auto
