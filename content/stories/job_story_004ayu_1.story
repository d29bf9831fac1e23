title Forty-One
synopsis One bouquet too many.
place Flower shop "Glass Roof"
situation Evening, with rain
others Tall Woman

scene garden_rain Ayune
music commu_bloom

- Forty bouquets have been fetched. There is a forty-first by the door, without a card.
Ayune: I tied it without thinking. My hands knew somebody was missing.
  face curious
  pose think
- A tall woman stands outside. She has been looking at the window for so long that her umbrella has stopped dripping.
Tall Woman: I don't need anything. I only... do you have something that says "I'm sorry, and it's been eight years"?

choose shares
  Ask what her friend was like. -> friend 20 right
  Give her the forty-first. -> give 15
  Say that flowers can't do that. -> cannot 10 wrong

label friend
Tall Woman: Loud. She laughed at the wrong moments in films. She'd have hated lilies.
Ayune: Then no lilies. Poppies. They don't last, so she'll have to laugh at them today.
  face bright
  pose enjoy
jump end

label give
Ayune: It was yours all the time, I think. I only didn't know your name.
  face smile
  pose relax
jump end

label cannot
Ayune: {P} is right. They can't. But they can ring the bell, and then you're standing there.
  face curious
  pose think
- The woman nods, slowly, and takes them.

label end
scene garden Ayune
- On Sunday two women come into the shop, and one of them laughs at the cactus.
Ayune: Forty-one was exactly right, {P}.
  face bright
  pose enjoy
result auto
