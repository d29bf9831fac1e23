title Night Shift on the Radio
place Radio Lumeth, studio 2
situation Card tricks. On the radio. It was her own idea.
others Radio Host

scene radio Faye
music commu_comic

Faye: And now, dear listeners, I'm showing the cards. You can see: they're quite ordinary.
  face bold
  pose own
Radio Host: They CAN'T see it, Miss Faye.
  Faye face wink_right
Faye: Then they'll have to trust me. That's the most dangerous trick there is. {P}, take a card. Don't tell anyone.
  face scheming

choose
  The queen of hearts. -> queen 10
  It's a tram ticket. -> ticket 10
  There isn't a card there. -> none 10

label queen
Faye: You said that out loud.
  face bored
P: Oh.
jump end
label ticket
Faye: For the number nine, stamped on the day we met. I've kept it in the pack ever since. I wanted to see whether you'd draw it.
  face shy
  blush 1
jump end
label none
Faye: Exactly. And where is it? Dear listeners: please look under your radio.
  face scheming
  pose greet

label end
- It's quiet on the air for three seconds. Then, all over the town, people lift up their radios.
  Faye face smile
- The telephone doesn't stop all night. Sixty-three people have found the queen of hearts. One has found his glasses, and is crying with joy.
  Faye face surprised
Radio Host: How did you DO that?
  Faye face wink_right
Faye: With a bicycle. Yesterday. It took me all day.
  face laugh
  pose relax
