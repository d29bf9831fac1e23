title Three Legs and a Squeak
synopsis Bretta has built you a chair. It talks.

scene office Bretta
music commu_comic

- There's a new chair at your desk. It's got a red bow on it, and a pencil behind its ear, if chairs have ears.
  Bretta face bright
Bretta: Sit down, {P}! I built it! It holds four people or one piano!
  face bright
  pose cheer
- You sit down. It's the best chair of your life. You get up. It says: "Eeeek."
  Bretta face scheming
P: It squeaks.
Bretta: Yes! I worked on that for three days!
  face bold
  pose greet

choose
  I could oil it. -> oil 0 wrong
  Why does it squeak? -> why 20 right
  Squeak back. -> back 15

label oil
- She puts herself in front of it with her arms spread.
  Bretta face shocked
  Bretta pose surprised
Bretta: You don't oil a chair that's talking!
  face angry
  pose scold
jump tell
label back
P: Eeeek.
- The chair is silent. It seems to think about it. Bretta has to hold on to the door.
  Bretta face laugh
  Bretta pose cheer
jump tell
label why
- For a moment she's quiet. With Bretta, that's as if somebody had switched off a waterfall.
  Bretta face surprised

label tell
Bretta: At home there are nine of us. It was always loud. And when somebody moved out, you didn't notice until there was soup left over.
  face smile
  pose relax
Bretta: So Papa built it into the stairs. Every step had its own squeak. I could hear in bed who was going. And I could run after them, and say: "Scarf!"
  face smile
  push
Bretta: In this theatre you can't hear a thing. You're there, and there, and suddenly your light's out. I don't like that.
  face sad
  pose sad
- You sit down again. You get up again. Eeeek. It's a clear, friendly sound. One floor down, Mirea calls: "Are you leaving already?"
  Bretta face surprised
  Bretta pose surprised
P: It works.
Bretta: It reaches as far as the boiler room! I've measured it!
  face bright
  nod

choose
  Then build one for everybody. -> all
  Then I'd better say good night. -> night

label night
Bretta: You don't have to. The chair says it. But you can say it, too.
  face laugh
label all
music commu_heart
- By Sunday there are ten chairs. Each has got a squeak of its own. In the evening, when they all get up, it's practically a song.
  Bretta face moved
Bretta: That one's Tovane. That's Selka, she gets up three times. And that one's mine.
  face smile
  pose relax
P: I can't hear anything.
- She grins. She hasn't got up yet.
  Bretta face bright
  push
result auto
