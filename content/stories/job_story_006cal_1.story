title The One Who Didn't Clap
synopsis After the fair a boy is sitting on the pier. His feet don't reach the water.
place Old harbour, pier 3
situation After the last song
others Boy

scene harbour_half Calira
music commu_night

- The fair is over. The lanterns are being taken down, but for one, because there's a boy sitting under it.
  Calira face curious
Calira: You sat in the first row. You were the only one who didn't clap.
  face smile
  pose relax
Boy: I had to hold on. The water was so near.
  Calira face surprised
- He's got arm bands on. They've been blown up so hard that they hum.
  Calira face thinking
Boy: Dad's a fisherman. Grandpa was a fisherman. And I'm afraid of the bath.
  Calira face moved

choose shares
  Tell him what's down there. -> down 15
  Let him put in one toe. -> toe 20 right
  There's no need to be afraid. -> need 5 wrong

label need
Boy: That's what they all say. And then they let go.
  Calira face sad
Calira: He's right. I'm afraid, too, every time. For exactly as long as it takes to get wet.
  face shy
  pose shy
jump end
label down
Calira: It's quiet. There's a bicycle. And a fish that sleeps in the bell, and wakes up whenever somebody thinks of him.
  face smile
  pose think
Boy: ...Is he awake now?
  Calira face smile
  Calira nod
jump end
label toe
- One toe. It takes ten minutes, and in between he has to tell you about his bicycle. Then there's a ring on the water, a very small one.
  Calira face moved
Calira: Look. It's running all the way over to the other side. That was you.
  face moved
  pose glad
  push

label end
music commu_heart
- His father comes to fetch him. The boy takes off one of the arm bands and gives it to Calira. In case she ever needs it.
  Calira face surprised
Calira: I'll wear it tomorrow. I think I swim better with one.
  face smile
  blush 1
  pose glad
result auto
