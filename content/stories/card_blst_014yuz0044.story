title No Pockets
synopsis The dress is perfect, says everybody. Yuzuna has found one fault.

wears Yuzuna pr 1
wears Yuzuna ss 1
scene dressing
music commu_comic

- Yuzuna's lying on the carpet in the dressing room, with the phone held above her face. So far the blog entry consists of one word. It's "Hm".
P: Don't you like it?
cast Yuzuna
Yuzuna: It's got a train, and stars on it. I look like an evening that's been ironed.
  come below
  face normal
  pose relax
Yuzuna: It's got no pockets.
  face displeased
- She goes and changes, to show you. It takes a while.
  Yuzuna walk OUT_RIGHT
- It takes your breath away, as well. She turns round, holds out both hands, and looks at them.
  Yuzuna wears 2
  Yuzuna walk IN_RIGHT
  Yuzuna face troubled_smile
  Yuzuna pose dress
Yuzuna: You see? Where do I put them?
  face troubled_smile
P: The lemons?
Yuzuna: The hands.
  face shy
  push

choose
  Hold something. -> hold
  Leave them where they are. -> leave

label hold
- You give her the phone. She gives it back. She takes the hairbrush, the flower vase, the door handle.
  Yuzuna face thinking
label leave
music commu_heart
- She lets them hang. It takes some courage. For the first time since you've known her, nothing at all is in the air.
  Yuzuna face anxious
- Then they find each other, behind her back, like two people who've often seen each other at work.
  Yuzuna face surprised
Yuzuna: Oh. Hello.
  face smile
  blush 1
- The entry's finished. "It glitters. No pockets. I've met somebody."
  Yuzuna face wink_right
result auto
