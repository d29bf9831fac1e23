title Night Shift on the Radio
place Radio Lumeth, the small studio with the good door
situation "What colour is my song?" Hanae's taking calls.
others Radio Host, Caller

scene radio Hanae
music commu_night

Radio Host: You're on the air! Hum something, and Hanae will tell you its colour! Line one!
  Hanae eyes close
Caller: Hm-hm hmmm... hm?
  Hanae face thinking
Hanae: Green. But like a door that's been painted over twice. The old colour's looking out at the bottom.
  face smile
  pose think
Caller: ...That's my grandmother's song. She had a door like that.
  Hanae eyes open
  Hanae face surprised

choose
  Ask what was behind it. -> behind 10
  Next caller! -> next 10
  Hum something yourself. -> hum 10

label behind
Caller: The sea. And on Sundays, pancakes.
  Hanae face smile
Hanae: That'd be the yellow in the middle, then.
  face bright
  nod
jump end
label next
- On line two there's a dog. Hanae listens very carefully. "Tartan," she says.
  Hanae face laugh
  Hanae pose enjoy
jump end
label hum
- You hum. She listens with her head on one side, and says nothing for a while. It makes you rather nervous.
  Hanae face shy
Hanae: I'll tell you when the microphone's off.
  face shy
  blush 1

label end
- At two in the morning there's a caller who doesn't hum. There's only rain on a window. Hanae puts both hands round the microphone.
  Hanae face relieved
  Hanae hold mic on
Hanae: Don't hang up yet. That's the loveliest one tonight.
  face moved
