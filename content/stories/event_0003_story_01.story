title Next Stop, Halfway
synopsis Half of everything is here. The other half of the audience is, too.

scene park_dusk Vivica Wynne Irena
music commu_day
wears Wynne sr 1
wears Irena sr 1
wears Vivica sr 1
- The town of Halfway has half a bridge, half a moon, and a bandstand with one stair too few.
Vivica: They clap with one hand! All of them! It's the quietest applause I've ever had!
  face shocked
  pose surprised
Wynne: I've asked around. Things come here that people began and never ended. Letters. Scarves. That man is a crossword.
  face thinking
  pose think
Irena: And a song. Listen. It's only the first verse, again and again. The poor thing doesn't know how it goes on.
  face moved
  pose sad
shot Irena
Irena: I've seen four hundred last scenes. Somebody should give it one.
  face serious
  pose serious
  push
shot all
Vivica: I'll take the drums. How does a song end, {P}?
  face curious
  pose hurry

choose
  With everybody singing. -> all 20 right
  On a single note. -> note 15
  With a very big bang. -> bang 5

label all
Wynne: Everybody? They've got half a voice each. ...Oh! Then two of them make one!
  face bright
  pose glad
jump end
label note
Irena: One note, and then the lights. I'll need a handkerchief. I brought nine.
  face shy
  pose shy
jump end
label bang
Vivica: I knew I liked you!
  face laugh
  pose cheer
  shake camera 0.03 10 @0-50

label end
music commu_heart
- They play it to its end. Behind the bandstand, with a small click, the bridge gets its other half.
  Vivica face surprised
  Wynne face moved
  Irena face moved
Wynne: They're crossing it. They're all going home.
  face relieved
  pose relax
Vivica: Did you hear? That was both hands!
  face bright
  pose enjoy
result auto
