title The Letterbox
scene lobby Dorote
Dorote: {P}? I'm sorry to trouble you. The letterbox has just sneezed.
  face surprised
  pose think
