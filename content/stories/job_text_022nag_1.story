title The Harbour Fair
place Old harbour, at the starting line
situation The regatta of the old men. There's no wind, and no referee.
others Old Sailor

scene harbour_day Nagisa
music commu_day

Old Sailor: Ready! Steady! ...Well?
  Nagisa face smile
- Eight boats, eight old men. Not a breath of wind. The starting pistol was ten minutes ago.
  Nagisa face relieved
Nagisa: They're doing very well! Look, the blue one's just thought of moving!
  face bright
  pose greet
P: And who's winning?
Nagisa: Hard to say. It could take till Tuesday.
  face smile

choose
  Bring them some soup. -> soup 10
  Start a rumour. -> rumour 10
  Let them sing. -> sing 10

label soup
- You row from boat to boat with the pot. The seventh one's asleep. He's in the lead.
  Nagisa face laugh
  Nagisa pose enjoy
jump end
label rumour
Nagisa: (The wind likes the red boat best!)
  face scheming
- The other seven are so indignant that there's a draught.
  Nagisa face laugh
jump end
label sing
- Eight deep voices over the still water. On the quay people take off their hats. Nobody looks at the finish any more.
  Nagisa face moved
  Nagisa eyes close

label end
- They all arrive at the same time, because in the end they took hold of each other's ropes. The photo finish shows eight noses.
  Nagisa eyes open
  Nagisa face bright
Nagisa: First place for everybody! I hope the cup holds enough!
  face laugh
  pose cheer glad
