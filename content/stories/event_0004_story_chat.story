title Too Many Curtains
scene wings Odile
Odile: {P}. One moment. We have five curtains, and I need a witness.
  face serious
  pose serious
