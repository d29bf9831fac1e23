title Suzume's Blog: Lost and Found
synopsis Two masks never came down. Suzume is leading the search.

scene studio Suzume
music commu_day

- "Attention! Missing: two masks, red, last seen going up!"
  Suzume face bold
Suzume: I've looked in the lamps, in the gutter, and in Bretta's tool box. There's a cheese in there.
  face serious
  pose serious
Suzume: First comment, from Calira: "I found a beak in the harbour. It floats very well."
  face surprised
  pose surprised
P: That leaves one.
Suzume: Second comment. It hasn't got a name, but there's a photo. It's a kitchen. On the wall there are two nails.
  face curious
  pose think
- She turns the screen round to you. On one nail hangs a red mask. On the other one hangs another red mask. Under them stand two cups.
  Suzume face moved
  push
Suzume: ...Search called off! Everything's where it belongs!
  face crying
  pose cheer
P: Are you crying?
Suzume: It's the screen! It's leaking!
  face laugh
  refuse
result auto
