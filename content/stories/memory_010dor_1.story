title The Bottom Drawer
synopsis Dorote has written eight hundred letters. She has posted seven hundred and ninety-nine.

scene studio Dorote
music commu_day

- Dorote has asked you to help her with a drawer. It sticks. She's asked you very formally, with a card.
  Dorote face serious
Dorote: It's the bottom one. I don't really want it to open. I only think that it ought to be able to.
  face serious
  pose think
- You pull. It gives a little sigh. There's a single envelope in it, with a stamp that's gone out of print.
  Dorote face anxious
P: "To Amélie." Who's Amélie?
Dorote: My sister. We fell out. It was about a pair of scissors.
  face sad
  pose sad

choose timed
  About scissors? -> scissors 10
  How long ago? -> long 15
  It only needs a new stamp. -> stamp 20 right

label scissors
Dorote: It's always scissors. Nobody falls out about something that's big enough to talk about.
  face troubled_smile
jump tell
label long
Dorote: Six years. I wrote it on the same evening. I've got very good at the first sentence. I've written it four hundred times.
  face sad
jump tell
label stamp
Dorote: I bought one. Every time the price went up. There are five of them in my purse, and they've all become friends.
  face shy
  pose shy

label tell
Dorote: One can't unsend a letter, {P}. As long as it's in there, she hasn't not answered.
  face anxious
  push
- She straightens the envelope by a hair's breadth. Her fingers know it so well that they don't need her for that.
  Dorote face sad
P: There's something that's faster than a letter.
  Dorote face surprised
Dorote: ...A telegram?
  face curious
- You lay your phone on the table. She looks at it as if it were a horse that she's supposed to get on.
  Dorote face shocked
  Dorote pose surprised
Dorote: But I haven't got a draft!
  face shocked
  refuse

wipe street Dorote
music commu_tense
- It takes her until evening. She's written down what she'll say. It's three pages, with a list of sources.
  Dorote face anxious
  Dorote hold phone on
Dorote: It's ringing. {P}, it's ringing! It's ringing there, too! In her flat!
  face anxious
  push
- Then somebody says hello. Dorote looks at her three pages. She lets them sink.
  Dorote face moved
music commu_heart
Dorote: ...You can have the scissors.
  face crying
- It's quiet for so long that a tram goes by. Then you can hear, quite small, out of the phone, somebody laughing and crying, both in beautiful handwriting.
  Dorote face moved
scene studio Dorote
music commu_heart
Dorote: She's written to me every year, too. She's got a bottom drawer, as well. Hers sticks.
  face moved
  pose glad
P: And the letter?
Dorote: I'll post it, of course. It's good manners. And it's a very good first sentence.
  face bright
  nod
result auto
