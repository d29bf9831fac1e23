title The Listener on Line Four
synopsis Everybody's found their card but one.
place Radio Lumeth, studio 2
situation Five minutes after the programme
others Caller

scene radio_quiet Faye
music commu_night

- The red lamp's off. The host has gone home. One light's still blinking on the telephone: line four.
  Faye face curious
Faye: Good evening. Faye speaking. Did you like your card?
  face bold
  hold phone on
Caller: There isn't one. I've looked under the radio. I've looked under the table. I'm up in the lighthouse.
  Faye face shocked
- She puts her hand over the receiver. All the colour's gone from her smile.
  Faye face anxious
Faye: The lighthouse. {P}, I forgot the lighthouse. It's out on the rocks. My bicycle can't swim.
  face anxious

choose timed shares
  Tell him the truth. -> truth 5
  Keep him talking. -> talk 10 right
  Hang up. -> hang 0 wrong

label hang
- She looks at the receiver. She looks at you. "You don't leave somebody standing in the middle of a trick," she says.
  Faye face reluctant
label talk
Faye: Don't go away. This one takes a little longer. What do you see at the moment?
  face serious
jump light
label truth
Faye: I've got to confess something. You're the only one in the whole town who hasn't got a card.
  face shy
Caller: Oh. ...That's also something special, in a way.
  Faye face moved

label light
Caller: The town. It's so far away that it fits under my thumb. I've been looking at it for twenty years, every night. I don't think it's ever looked back.
  Faye face moved
  push
- Faye looks up at the clock. Then at the window. Then at the main switch next to the door. On it, it says: "Roof sign. Do not touch."
  Faye face scheming

choose shares
  Touch it. -> touch 10 right
  Whose idea was this? -> idea 5
  It says: "Do not touch." -> notice 5 wrong

label notice
Faye: That's for people who haven't got a lighthouse on the line.
  face bold
jump touch
label idea
Faye: Yours. You'll remember it later.
  face wink_right
label touch
scene roof Faye
music commu_heart
- The big sign on the roof says "RADIO". Faye knows which letters to cover with her coat, and for how long. Dark, bright. Dark, bright.
  Faye face bold
  Faye pose start
Faye: (into the telephone) Look at the town, please. Left of your thumb. Now think of a card.
  face serious
  hold phone on
- It's quiet on the line. Out at sea the beam of the lighthouse comes round, and passes over you, and goes on. Then it stops. It comes back.
  Faye face surprised
Caller: ...It winked at me.
  Faye face smile
Faye: The queen of hearts?
  face curious
Caller: How did you know?
  Faye face wink_right
- She's got no idea how she knew. She'll never admit it. But since then the town's sign goes out for a second at eleven each night, and out on the rocks somebody answers.
  Faye face moved
  Faye blush 1
result auto
