title Complaint from the Second Floor
synopsis Vivica has to be quiet. For one whole night.

others Neighbour
scene street Vivica
music commu_comic

- "To the young lady on the third floor. I've counted. It was four rhythms at once. Yours, the second floor."
  Vivica face shocked
Vivica: He's COUNTED them, {P}! Everybody misses the fourth one! It's in the left heel.
  face moved
  pose glad
P: It's a complaint.
Vivica: Oh.
  face sad
- She reads it again. You can hear her reading. She's tapping it on the lamp post.
  Vivica face troubled_smile

choose
  Can you be quiet for one night? -> one 20 right
  Buy him earplugs. -> plugs 5
  Drum somewhere else. -> else 10

label plugs
Vivica: So that he doesn't hear me? That's the saddest thing I've ever heard.
  face crying
jump try
label else
Vivica: I do that as well. I drum everywhere. I'm the common factor!
  face laugh
jump try
label one
Vivica: Of course I can! ...What do I do with my hands?
  face curious

label try
Vivica: Right! From eight tonight. Not a sound. He'll think I've moved out! HA!
  face bold
  pose cheer

scene bedroom Vivica
  Vivica sit relax
music off
- Eight o'clock. You've come along as a witness. She's sitting on her hands.
  Vivica face serious
- One minute past eight.
  Vivica face anxious
- She's got socks over her shoes. There's a pillow on each drum. The loudest clock's in the fridge. She's thought of everything.
  Vivica face serious
Vivica: (Does it count, if I do it with my eyelids?)
  face curious
- It's a very good rhythm. You have to look away, because your foot's starting.
  Vivica face scheming
  Vivica eyes blink
- Nine o'clock. Something's dripping somewhere. "Plip." Her whole face lights up. She looks at you. You shake your head. She puts a flannel under the tap. She says goodbye to it first.
  Vivica face sad
- Ten o'clock.
  Vivica face sad

Vivica: (It was always loud at home, {P}. Seven children. If you didn't bang on the table, you didn't get a potato.)
  face shy
  push
Vivica: (And when it was quiet, somebody had gone.)
  face sad
  pose sad
- Eleven o'clock. There's nothing to be heard at all. The house is lying there like a drum that's never been hit.
  Vivica face anxious

sound se_lumeth knock
- "Knock, knock, knock."
  Vivica face shocked
  Vivica pose surprised
Vivica: (That wasn't me!)
  face shocked

music commu_dusk
- There's a man in a dressing gown at the door. He's got a tea towel over his shoulder, and circles under his eyes.
  Vivica face anxious
Neighbour: Is something wrong?
  Vivica face puzzled
Vivica: (No?)
  face curious
Neighbour: I've been lying awake since nine. I thought you were ill. Or that you'd... It's far too quiet up here.
  Vivica face surprised

choose
  But you complained! -> complained
  Would you like to come in? -> in

label in
- He comes in. He sits down on the bass drum, because that's where the pillow is.
label complained
Neighbour: Complained? I only wrote that I'd counted! I'm a piano tuner. It's four, isn't it? The fourth one's in the heel?
  Vivica face moved
Neighbour: I've gone to sleep with it for a year. The first rhythm's for the dishes. The second's for the paper. At the third I'm in bed. I've never got as far as the end of the fourth.
  Vivica face crying
music commu_heart
Vivica: (I see.)
  face moved
  push
P: Vivica, I think you can talk normally again.
- She takes the pillow off the small drum. She takes the brushes, the soft ones, which she's never used. She plays the fourth one, all by itself. It's hardly more than somebody walking home in the snow.
  Vivica face smile
  Vivica eyes close
- By the eighth bar the second floor's asleep, sitting up, with the tea towel over his shoulder.
  Vivica eyes open
  Vivica face bright
Vivica: (Did you see that?) (That's the best thing a drum can do!) (I've never wanted to shout so much in my LIFE!)
  face laugh
  pose cheer glad
result auto
