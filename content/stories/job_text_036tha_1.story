title Flyers at the Station
place Main exit, between the pretzels and the lost property
situation Nobody takes flyers. But everybody takes a joke.
others Man in a Hurry

scene street_day Thalia
music commu_comic

Thalia: Would you like a flyer? No? Would you like a joke? It's on the back!
  face bright
  pose greet
- She's written one on each. By hand. Two hundred different ones. The last forty are all about the wrist.
  Thalia face laugh
Man in a Hurry: I've got no time for... "What's green and sings in the bath?"
  Thalia face scheming
Man in a Hurry: Well? What? The answer isn't on here!
  Thalia face wink_right

choose
  It's on the next flyer. -> next 10
  You'll find out on Saturday. -> saturday 10
  What is it, actually? -> what 10

label next
- He takes the next one. There's the answer to another one. By ten to eight he's got thirty-one, and knows everybody on the platform.
  Thalia face laugh
  Thalia pose enjoy
jump end
label saturday
- He walks three steps. He comes back. He buys a ticket. "I can't go into a meeting like that," he says.
  Thalia face bright
  Thalia pose cheer
jump end
label what
Thalia: I don't know! I thought somebody would tell me!
  face surprised
  pose surprised

label end
- At eight you hear it from the second platform. Somebody's reading something out, and a whole carriage is groaning.
  Thalia face moved
Thalia: Did you hear that, {P}? That was number seventy-four! That's a GREAT groan!
  face laugh
  pose cheer glad
