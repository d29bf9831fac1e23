title The Poster
scene lobby Mirea
Mirea: Is that our producer? Come quickly! It's about the roof. It's coming in.
  face surprised
  pose hurry
