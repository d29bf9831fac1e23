title A Day Among Flowers
place The order book, page one hundred and four
situation "The same as last time, please." Nobody knows what that was.
others Old Gentleman

scene garden Rosmer
music commu_dusk

Old Gentleman: The same bouquet as last time, please. It was thirty years ago. Your predecessor's predecessor tied it.
  Rosmer face curious
P: Do you remember which flowers were in it?
Old Gentleman: No. I was looking at her.
  Rosmer face moved
- Rosmer comes round the counter. She asks whether she may smell his hat.
  Rosmer face serious
  Rosmer pose think

choose
  It's just a hat. -> hat 10
  Smell it, too. -> smell 10
  What was the weather like? -> weather 10

label hat
Rosmer: It's been hanging beside a coat for thirty years. Coats talk.
  face thinking
jump end
label smell
- It smells of hat. Rosmer looks at you with a great deal of patience.
  Rosmer face smile
jump end
label weather
Old Gentleman: It rained. She'd got no umbrella, either.
  Rosmer face smile
Rosmer: Then they were wet. That's important. Rain makes them talk.
  face thinking
  nod

label end
Rosmer: Sweet peas. A bit of mint. And freesias, but only two, because there wasn't money for more.
  face bold
  pose relax
- She ties it. He holds it in front of his face for a long time. Then he says, into the flowers: "There you are."
  Rosmer face moved
  Rosmer blush 1
