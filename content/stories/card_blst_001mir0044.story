title What the Dress Said
synopsis Mirea has written about her new dress. It has corrected two things.

wears Mirea pr 1
wears Mirea ss 1
scene wings Mirea
music commu_heart

- "Hello, everybody! It's me, Mirea. Today I'm writing from inside a dress." She looks at the sentence. Then she looks down at herself.
  Mirea face troubled_smile
Mirea: That isn't true yet. One moment, {P}!
  face surprised
  pose hurry
- Behind the costume rack it rustles, for quite some time, like a wood in autumn. Then there's a deep breath.
  Mirea walk RUN_OUT_RIGHT
- And then there's hardly any room left for anything else.
  Mirea wears 2
  Mirea walk IN_RIGHT
  Mirea face shy
  Mirea blush 1
Mirea: I'm not allowed to sit down in it, {P}. So I'm typing on the piano. The low notes are the spaces.
  face smile
  pose dress
- She turns round once, so that you can read it from behind, as well. Nine hundred and four stars. Somebody has sewn each of them on, and one is upside down.
  Mirea face curious
Mirea: I've counted them with Selka. She says the upside-down one is the best. It's the only one that's looking up.
  face smile
  push
P: What do people write?
Mirea: "Is it heavy?" Yes! Like somebody who's hugging you, and is thinking of something else.
  face bright
  nod
- She stops typing. On the piano lies a small card that was pinned to the hem. "For the girl who says good night to the lamps. - Wardrobe, 3rd floor."
  Mirea face surprised
  Mirea pose surprised
Mirea: But we haven't got a third floor.
  face surprised
- You both look up. It's very quiet up there. Then something small and metal falls onto the boards, and rolls to her feet. It's a needle.
  Mirea face moved
Mirea: ...Good night, third floor. And thank you!
  face moved
  blush 1
  pose greet
result auto
