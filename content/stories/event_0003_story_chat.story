title A Bell at Midnight
scene street_night Wynne
Wynne: {P}, there's a caravan outside, and it has our names on the list!
  face curious
  pose hurry
