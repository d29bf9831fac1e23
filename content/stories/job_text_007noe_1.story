title A Day Among Flowers
place A cold morning at the market
situation Frost in April, and forty pots of pansies without a coat
others Market Woman

scene street_day Noemi
music commu_day

Market Woman: They were out all night! They'll never make it, the poor things!
  Noemi face sad
- Noemi looks at forty shivering pansies. Then she looks at her bag with the wool.
  Noemi face serious
Noemi: How long have we got?
  face serious
  pose start
P: The market opens in half an hour.
Noemi: Then only hats.
  face bold

choose
  Hold the wool. -> wool 10
  Count the flowers. -> count 10
  Breathe on them. -> breathe 10

label wool
- It runs through your fingers so fast that they get warm. There's a small smell of burning.
  Noemi face smile
  Noemi pose hurry
jump end
label count
P: Thirty-eight, thirty-nine... there's one that's only pretending.
  Noemi face curious
Noemi: That's a parsley! It gets one, too!
  face bright
  pose enjoy
jump end
label breathe
- You go from pot to pot, and breathe. People think you're very fond of flowers. By the twentieth you really are.
  Noemi face laugh
  Noemi pose relax

label end
- At nine there are forty pansies in bobble hats. By ten there's none left. Nobody wanted theirs without one.
  Noemi face surprised
Noemi: They'll write to me, won't they? When it's summer, and they don't need them any more?
  face shy
  pose shy
