title Four Hundred Lamps, One Plug
synopsis Rinko wants to write about her new dress. It keeps answering.

wears Rinko pr 1
wears Rinko ss 1
scene attic Rinko
music commu_comic

Rinko: "New dress," full stop. "Nice," full stop. Finished. That's the blog.
  face bored
  pose relax
P: People would like to know a bit more.
Rinko: More than "nice"?
  face curious
- She sighs. She disappears behind the shelf with the amplifiers. There's the sound of a zip. Then the light flickers in the entire street.
  Rinko walk OUT_LEFT
- And there she is. It isn't a dress, it's a night sky that somebody has soldered together.
  Rinko wears 2
  Rinko walk IN_LEFT
  Rinko face shy
  Rinko blush 1
Rinko: The wardrobe sewed on the stars. I connected them. If I breathe in, they get brighter. That was a mistake, by the way. The music was supposed to do that.
  face shy
  pose dress
P: And if you get excited?
Rinko: I never get excited.
  face bored
- The dress gives off a small shower of sparks.
  Rinko face surprised
  Rinko blush 2

choose
  It suits you. -> suits
  Is it dangerous? -> danger

label danger
Rinko: Only for the fuse. And for my reputation.
  face displeased
label suits
- From head to toe all four hundred lamps go on. In the harbour a ship changes its course.
  Rinko face shocked
  Rinko pose surprised
Rinko: (Stop it! I can't switch it off!)
  face shocked
music commu_heart
- So that evening's blog entry got rather short. "It tells everybody what I'm thinking. I'm wearing it on Saturday. Look away, please. Or don't."
  Rinko face smile
  push
result auto
