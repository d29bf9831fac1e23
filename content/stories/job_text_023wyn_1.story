title Books by Lamplight
place The second-hand bookshop, at stocktaking
situation Nothing has been stolen. That's the suspicious part.
others Bookseller, Lady

scene library Wynne
music commu_tense

Bookseller: Nine thousand and six! Last year it was nine thousand! And I've sold four hundred!
  Wynne face thinking
Wynne: So somebody comes in here, and leaves books behind. Secretly. In the right place, by the alphabet.
  face serious
  pose own
P: Is that a crime?
Wynne: I've looked it up. It's the exact opposite. There's no paragraph for it.
  face bold
- She's dusted the door handle. She's hung a bell on "Poetry". Now you're both crouching behind "Gardening, large sizes".
  Wynne face scheming
  push

choose
  Wait. -> wait 10
  Sneeze. -> sneeze 10
  Ask the cat. -> cat 10

label wait
- Half past nine. Ten. You can hear the dust settling. It settles on you.
  Wynne face serious
jump bell
label sneeze
Wynne: Bless you. ...Now the suspect believes somebody in "Gardening" has got a cold. That's brilliant!
  face surprised
jump bell
label cat
- There's no cat. Wynne writes that down, too.
  Wynne face thinking

label bell
sound se_lumeth shopbell
- The bell. There's a lady in a fur hat in front of "Poetry", with a thin book under her coat. It's halfway out.
  Wynne face bright
Lady: Please don't tell him! My flat's full. And I can't just sell them! They were so happy here before.
  Wynne face surprised
  Wynne pose surprised
- Wynne looks at her notebook. She's got a pencil behind each ear. She strikes out something, and thinks, and strikes out the rest.
  Wynne face moved
  Wynne hold book on
Wynne: Case closed, {P}. It was the alphabet. It has simply got longer.
  face wink_right
  hold book off
  pose relax
