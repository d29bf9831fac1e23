title For People Who Say It's Nothing
synopsis Sorrel has ninety-one tins of tea, and one cup that never gets drunk.

scene garden Sorrel
music commu_day

- There's a glass house behind the theatre, and in front of the glass house there's a queue. It begins at the watering can.
  Sorrel face serious
Sorrel: Next, please!
  face serious
  pose greet
cast Sorrel Thalia
Thalia: I've told the one with the goat thirty times, and now I don't find it funny any more.
  show
  face anxious
Sorrel: Fennel, a bit of orange peel, and for three days only jokes without animals.
  face thinking
  nod
cast Sorrel Orlin
Orlin: I've lost my patience. I had it on Tuesday.
  show
  face bored
Sorrel: Lime blossom. Drink half of it, and wait.
  face smile
Orlin: For how long?
  face thinking
Sorrel: That's the second half.
  face scheming
cast Sorrel
- At last it's your turn. You haven't got anything. You only came to say that the meeting's at four.
  Sorrel face curious
Sorrel: Hm. "Only." Shoulders up, one shoelace, and you're holding the wrong folder. I've got something for that.
  face thinking
  pose think
- She takes down a green tin. On it, in careful pencil, it says: "For people who say it's nothing."
  Sorrel face smile
P: That one's nearly empty.
Sorrel: It's my best seller.
  face troubled_smile

- While it's brewing, you notice a cup at the edge of the table. It's full, and stone cold, and there's a leaf floating in it.
  Sorrel face normal

choose
  Whose is that? -> whose 15
  Make her a fresh one. -> fresh 20 right
  Drink it up, out of politeness. -> drink 5

label drink
- It tastes like a pond that has given up.
  Sorrel face shocked
Sorrel: That's mine! That's from breakfast! ...From yesterday's.
  face shocked
  pose surprised
jump brew
label whose
Sorrel: Mine. I always pour myself one first. Then somebody comes.
  face shy
  pose shy
jump brew
label fresh
Sorrel: For me? But I haven't got anything!
  face surprised
P: I've got a green tin for that.

label brew
music commu_comic
- You have watched her do it a hundred times. It can't be so difficult. A handful of this, a pinch of that, and something from the tin without a label.
  Sorrel face anxious
Sorrel: {P}, that's... no, go on. I didn't say anything.
  face anxious
  pose hurry
- It turns blue. Then it thinks about it, and turns brown. A spoon stands up in it without any help.
  Sorrel face exasperated
music commu_heart
- She drinks. She puts it down. She's got tears in her eyes, and it isn't clear which kind.
  Sorrel face moved
Sorrel: That was valerian, pepper, and the food for the goldfish.
  face crying
P: I'm so sorry.
Sorrel: It's hot. I'd forgotten that it's hot, at the beginning.
  face moved
  push
- She drinks it up, the whole cup, in very small sips. The queue has sat down on the grass. Nobody says "next".
  Sorrel hold cup on
  Sorrel face relieved
scene dressing Sorrel
music commu_heart
- In the evening there's a new tin among the pots of powder, in front of her mirror. She's been thinking for quite a while about what to write on it.
  Sorrel face thinking
  Sorrel pose think
Sorrel: "For people who always say 'next, please'." Would you make it for me again? On Thursday? ...Perhaps without the goldfish.
  face shy
  blush 1
  pose shy
result auto
