title The Seventh Strawberry
synopsis Somebody has dripped jam onto the great gown. Koharu isn't saying who.

scene dressing Koharu
wears Koharu ss 1
music commu_tense

- There's a stain on the dress. It's red, it's as big as a penny, and it's right on the hem. The premiere's in two hours.
  Koharu face serious
Koharu: I'd like to state that I was having a picnic with it. It had been hanging in a cupboard. You wouldn't do that to a guest.
  face serious
  pose scold
P: Does it wash out?
Koharu: No. I asked it.
  face normal
- She threads a needle. Green first, then red. She doesn't look flustered. She never does. Only the tip of her tongue is showing.
  Koharu face thinking

choose
  What's it going to be? -> what
  Shall I get Jolie? -> jolie

label jolie
Koharu: She fainted. She's lying next door. It's quite all right, Sorrel is with her.
  face normal
label what
- Five minutes later it isn't a stain any more. It's a strawberry. It's got a leaf, and a little shine on its left side.
  Koharu face relieved
music commu_comic
P: That's beautiful! It looks as if it had always been there. But... Koharu? There are six others.
  Koharu face puzzled
- All round the hem. One of them's a cherry. One, if you look closely, was probably soup.
  Koharu face shy
  Koharu blush 1
Koharu: It's a very sociable dress.
  face shy
  push
music commu_heart
- The reviews praise the "bold embroidery, which grows from evening to evening". In the blog there's only one sentence. "Whoever comes along should be allowed to remember it."
  Koharu face smile
  Koharu pose dress
result auto
