title Row F
scene lobby Isaura
Isaura: {P}! Row F has run away again! I've caught all forty of them. What do I do with them now?
  face bright
  pose hurry
