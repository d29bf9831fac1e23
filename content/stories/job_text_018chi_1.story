title Behind the Counter
place Bakery "The Second Batch", bags and boxes
situation The paper bags have run out. There's only paper.
others Baker, Customer

scene cafe Chiyo
music commu_day

Baker: Just paper! In sheets! How am I supposed to pack eighty cream puffs in SHEETS?
  Chiyo face bright
- Nobody answers. Chiyo's already rolled up her sleeves. Then she takes off her shoes, too.
  Chiyo face bold
  Chiyo pose start
P: Is that hygienic?
Chiyo: ...The feet only do the string.
  face laugh

choose
  A box, please. -> box 10
  A boat! -> boat 10
  A swan! -> swan 10

label box
Chiyo: A box? All right. It's also got a drawer. And a balcony.
  face scheming
  pose think
jump end
label boat
- The cream puff looks out over the rail. It's got a little flag. The customer salutes.
  Chiyo face laugh
  Chiyo pose cheer
jump end
label swan
- It's so beautiful that the customer asks for it without the cake.
  Chiyo face moved
  Chiyo pose enjoy

label end
- By closing time, the whole town's carrying swans and steamers home. On the bridge two people meet, and race each other.
  Chiyo face smile
Baker: And what do I get for the shop window?
  Chiyo face curious
- She folds the rest. It takes a minute. It's the baker, in white paper, with his mouth open.
  Chiyo face laugh
  Chiyo pose own
