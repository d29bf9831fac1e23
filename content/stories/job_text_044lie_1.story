title The Harbour Fair
place Old harbour, the lost property tent
situation The loudspeakers are dead. Somebody's lost a child.
others Mother, Little Girl

scene harbour_day Liesel
music commu_tense

Mother: She's five! She's got a red balloon! I've called and called, but in all this noise...
  Liesel face serious
- The merry-go-round, the brass band, the man with the fish. Liesel puts a hand on the mother's shoulder. With the other one she covers your left ear.
  Liesel face bold
Liesel: What's her name?
  face serious
Mother: Anni.
  Liesel face bold

choose
  Cover your right ear. -> ear 10
  Hold the tent. -> tent 10
  Join in. -> join 10

label ear
- It's a good thing that you did.
  Liesel face bold
jump call
label tent
- You hold the tent. You hold it in the air, later on.
  Liesel face bold
jump call
label join
- You join in. Nobody will ever find out.
  Liesel face bold

label call
Liesel: AAANNIIIII-HOLLAREI-HIIIIII!
  face bright
  pose cheer
- The brass band stops. The merry-go-round stops. Out at sea a ship puts back its clocks. Then it's quiet. And from somewhere behind the candy floss:
  Liesel face serious
Little Girl: ...Hii?
  Liesel face moved
  Liesel pose glad
- A minute later there's a red balloon in the tent, and below it there's a good deal of hugging.
  Liesel face smile
Little Girl: Can you do that with our cat, too?
  Liesel face laugh
Liesel: Where do you live? ...I'll do it from here.
  face laugh
  pose enjoy
