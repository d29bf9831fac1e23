title The Letterbox
scene lobby Dorote
Dorote: {P}? I'm sorry to trouble you. It's about the letterbox. It has something to say.
  face surprised
  pose think
