title What Quilla Carries
synopsis A sofa, two suitcases, an old sheep, and now you, as well.

others Neighbour
scene street_day Quilla
music commu_comic

- You've arranged to go walking in the mountains at six. At ten past six Quilla comes round the corner. The sofa that she's carrying has to wait behind it.
  Quilla face bright
Quilla: Morning, {P}! I've just got to drop a sofa off. Third floor. It's on the way!
  face bright
P: It's in the other direction.
Quilla: Everything's on the way, if you've got legs.
  face laugh
  pose cheer
Neighbour: Quilla, dear! As you're passing! My suitcases!
  Quilla face smile
Quilla: Hang them on the left. I've still got an elbow.
  face smile

choose
  Take a suitcase off her. -> case 15 right
  Does nobody ever say thank you? -> thank 10
  Sit down on the sofa. -> sofa 5

label case
- You take one. You can take it as far as the next lamp post. She doesn't laugh. She takes it back so gently that you hardly notice.
  Quilla face relieved
jump hill
label thank
Quilla: They do. They say: "Thank God, here comes Quilla!"
  face bold
jump hill
label sofa
Quilla: Good idea. Hold the lamp.
  face laugh

label hill
scene hill Quilla
music commu_day
- At noon you're finally above the last fir tree. There's nothing left to carry up here. So she's found a sheep.
  Quilla face smile
Quilla: She was standing there as if she wanted to go up. Look at her looking!
  face bright
  pose glad
P: She's looking as if she'd like to get down.
- You yourself gave up at the second bend. Since then you've been sitting on the rucksack, and the rucksack's been sitting on Quilla. The view's excellent.
  Quilla face laugh
music commu_dusk
- Right at the top there's a tin with a book in it, and a great deal of air. Quilla puts down the sheep. She puts down you. She puts down the rucksack. And then she doesn't quite know where to put her arms.
  Quilla face puzzled
Quilla: That's funny. My hands always float up a bit by themselves up here.
  face thinking
  pose think
P: What's that like?
Quilla: Nice. And... a bit as if I'd left something on the tram.
  face troubled_smile

shot Quilla
Quilla: I was always the strong one. At school they picked me first for moving house. I like it, {P}! I do! Only, when I've got nothing in my hands, I never quite know what they've invited me for.
  face shy
  pose shy
  push
shot all

choose timed
  For the sheep. -> sheep
  Get on. -> on

label sheep
- The sheep bleats. It isn't quite clear whether that's a yes. But she lies down on Quilla's foot.
  Quilla face laugh
Quilla: ...And you?
  face curious
label on
music commu_comic
- You turn your back to her, and bend your knees.
  Quilla face surprised
Quilla: What's that? Have you lost something?
  face curious
P: I'm carrying you.
  Quilla face shocked
  Quilla pose surprised
Quilla: ME? {P}, that's... nobody can... I'm heavy! I had two breakfasts!
  face shocked
  blush 2
- She gets on. The world gets very small and very red. One step. Two. At three you can hear your shoes thinking. Four.
  Quilla face anxious
- Then you're both lying in the grass, and the sheep's looking down at you, like a doctor.
  Quilla face surprised
music commu_heart
Quilla: Four steps.
  face moved
P: I'm sorry.
Quilla: Nobody's ever got me as far as that.
  face crying
  push
- On the way down she's got her hands in her pockets. A man with a chest of drawers looks at her hopefully. She says: "In a minute. I'm out for a walk at the moment."
  Quilla face bright
  Quilla pose relax
result auto
