title Good Borning
synopsis Rosmer's nose can tell seven kinds of rain apart. Today it's shut.

scene dressing Rosmer
music commu_comic

Rosmer: Good borning, {P}.
  face sad
P: Oh dear.
Rosmer: I've got a code. I can't sbell adythig. Dot the roses, dot the dust, dot eved Bretta's sadwich.
  face crying
  pose sad
- She says this with great dignity. She's got a red nose, a shawl and a handkerchief with a monogram on it. It's the R that's suffering most.
  Rosmer face in_pain

choose
  Sorrel's got a tea for that. -> tea 15
  What does it feel like? -> feel 20 right
  Say "mummy". -> mummy 0 wrong

label mummy
Rosmer: Bubby. ...That was bead of you.
  face sulking
  pose pout
jump tea
label feel
Rosmer: Like a filb without a sound. Everybody's there, and dobody cobes in.
  face sad

label tea
- Sorrel's tea smells so strong that the mirror mists over. After the third cup she can at least say M again. Not more than that.
  Rosmer face relieved
Rosmer: M. Mmm. Mirea. Marmalade. Well. But the house is still gone, {P}. I've lived here for a year with my nose. I don't know my way about by eye.
  face anxious
  pose hurry
P: Then I'll tell you what it smells of.
  Rosmer face surprised
Rosmer: You? You once took a lily for soap.
  face surprised

scene hall Rosmer
  Rosmer sit relax
music commu_day
- You take a deep breath, in the middle of row H. She's got a notebook on her knees, and the strict face of somebody who's going to be disappointed.
  Rosmer face serious

choose
  Old velvet. -> velvet 10
  A coat that was at a wedding. -> coat 20 right
  Theatre. -> theatre 5

label theatre
Rosmer: That's not a smell, that's an address.
  face displeased
jump more
label velvet
Rosmer: "Old" how? Old as a king, or old as a cheese?
  face thinking
jump more
label coat
- Her pencil stops. She looks at row H, as though somebody had just sat down there.
  Rosmer face surprised
Rosmer: ...Go on.
  face curious

label more
P: Dust. But dust that's been warm once. Somebody's eaten an orange here, and didn't want anybody to notice. And at the front it smells of... the moment before you say something.
  Rosmer face moved
Rosmer: That's the rosin for the violins. It does smell like that. I've never found a word for it. I've been looking for three years.
  face moved
  push
- You go through the entire building. The stairs. The wings. The cupboard that nobody ever opens. (It smells of why.) She fills seventeen pages.
  Rosmer face smile

scene dressing Rosmer
music commu_heart
- On Friday she's well again. There's a small new bottle on her table. The label hasn't got a name on it, only a date: that Wednesday.
  Rosmer face bright
Rosmer: I mixed it from your words. I couldn't smell a thing while I was at it. I only counted drops, and trusted you.
  face shy
  pose shy
- She takes out the stopper. You both lean over it. It's quiet for as long as one breath takes.
  Rosmer face thinking
P: And?
  Rosmer face exasperated
Rosmer: It's dreadful.
  face exasperated
  pose surprised
- You both laugh until the powder flies up. It really is dreadful. It smells of a wet coat that's eating an orange.
  Rosmer face laugh
Rosmer: I'll keep it for ever. And do you know what was the first thing I smelt, this morning? Paper. And hurry.
  face smile
  push
P: But I wasn't even there yet.
Rosmer: You were on the stairs. ...Welcome back, {P}.
  face relieved
  blush 1
  pose greet
result auto
