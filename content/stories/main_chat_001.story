title The Poster
scene lobby Mirea
Mirea: Is that our producer? Come quickly! Something's happened in the theatre. Again.
  face surprised
  pose hurry
