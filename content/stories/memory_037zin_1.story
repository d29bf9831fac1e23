title Allowed When Wet
synopsis Painting on walls is forbidden. Zinnia has read the small print.

others Constable
scene theatre Zinnia
music commu_comic

Constable: Is that yours?
  Zinnia face bored
- He means the whale. It begins at the ticket window, swims across the whole square, and looks at the town hall with one friendly eye. Zinnia's standing on its tail fin, with a broom in each hand.
  Zinnia face bored
Zinnia: Depends. Do you like it?
  face scheming
  pose relax
Constable: Paragraph nine. "It is forbidden to apply paint to public ground."
Zinnia: That's not paint. That's water.
  face bold
  pose own
- He bends down. He touches the whale. He looks at his finger. It's wet. He leafs through his little book, from the front to the back, and then from the back to the front.
  Zinnia face wink_right

choose
  It'll be gone in ten minutes. -> ten 15
  Shall we say you didn't see it? -> see 5
  Isn't it beautiful? -> beautiful 20 right

label see
Zinnia: No! {P}! He's supposed to see it! That's the entire point!
  face displeased
jump sun
label ten
Zinnia: Nine. The sun's coming round the corner.
  face normal
jump sun
label beautiful
Constable: ...It's got a very kind face.
  Zinnia face surprised

label sun
- And then the sun comes round the corner. The tail fin goes first. The whale gets shorter and shorter. For a moment there's only the eye, and then there's only the square.
  Zinnia face normal
  Zinnia pose relax
- Twelve people have stopped to watch. One of them says: "Oh."
  Zinnia face smile

scene street_day Zinnia
music commu_dusk
P: Doesn't that bother you?
Zinnia: What?
  face bored
P: That nothing stays.
- She's wearing two different socks. She looks at them for a while, as if the answer were in the left one.
  Zinnia face thinking
Zinnia: Where I come from, I did proper walls. With cans, at night. They painted over them, always in grey. I thought: if they're gone anyway, I'd rather it was the sun.
  face sulking
  pose pout
  push
Zinnia: It doesn't mean it personally.
  face troubled_smile
- She puts one broom over each shoulder. She paints with both hands at once. She says the left hand dreams, and the right one cleans up after it.
  Zinnia face smile

scene ice_dusk Zinnia
music commu_night
  particles snow 0 2 -1.1
- In January it gets cold all of a sudden. At six in the morning your phone rings. "Come to the park," it says. "Quickly. No. Slowly. It's slippery."
  Zinnia face surprised
P: Zinnia? What's happened?
Zinnia: I was doing a bit of practice last night. On the path. I thought it'd be gone by now.
  face shocked
  pose surprised
- It isn't gone. It's frozen. All along the pond, over the bridge and up to the bandstand, there's a train of people walking through the park, made of ice, each no bigger than a hand. They glitter.
  Zinnia face moved
shot Zinnia
Zinnia: They're still there. {P}, what do I do now? I've never had one that was still there!
  face anxious
  push

choose
  Sign it. -> sign
  Leave it alone. -> leave

label leave
Zinnia: And just... stand here? And like it?
  face shy
jump cop
label sign
- She kneels down. The broom hovers above the path for a long time. She's never needed a signature. It turns out she doesn't know how her Z goes.
  Zinnia face thinking

label cop
shot all
music commu_heart
- Somebody's coming along the path, with a torch and a little book. He stops in front of the smallest figure. It's got a moustache and a helmet. It's the only one who's standing still, and looking.
  Zinnia face curious
Constable: Paragraph nine doesn't say anything about ice.
  Zinnia face bold
- Then he does something that isn't in any paragraph. He takes the red and white tape off his belt, and closes the path. From both ends. Until further notice.
  Zinnia face moved
  Zinnia pose glad
Zinnia: ...It'll thaw on Thursday.
  face smile
Constable: I can read a weather forecast, miss. I said "further notice".
  Zinnia face laugh
result auto
