title The Poster
scene lobby Mirea
Mirea: {P}! Come quickly! It's about the roof. It's coming in.
  face surprised
  pose hurry
