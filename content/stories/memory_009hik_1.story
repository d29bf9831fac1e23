title Somebody Has to Be There
synopsis Hikari gets up at four. It isn't because of the weather.

scene roof Hikari
  Hikari sit relax
music commu_night

- Ten to four. Hikari is sitting on the theatre's roof, wide awake, and staring at a chimney.
  Hikari face serious
Hikari: Shh! It'll be here any minute!
  face serious
  pose serious
P: Who?
Hikari: The sun!
  face bright

choose
  It'll come without you, too. -> without 10
  Sit down beside her. -> sit 20 right
  What if it's late? -> late 15

label late
Hikari: It's never late. In summer it's even early! But it doesn't make anything of it.
  face bright
  nod
jump tell
label without
- She looks at you as if you'd said that about a friend.
  Hikari face shocked
Hikari: Of course it would! But then it'd be standing there!
  face troubled_smile
  refuse
jump tell
label sit
- The tiles are cold. She gives you a jumper. It's been waiting in a bag beside her, ironed.
  Hikari face smile

label tell
Hikari: I'm from very far up. In winter it goes away for fifty days. You see it off, and then it's really gone, like a ship.
  face thinking
  pose think
Hikari: And on day fifty-one the whole village climbs the hill. With trumpets! But once there was a snowstorm, and everybody stayed in bed.
  face sad
  pose sad
Hikari: I was six. I went alone. I hadn't got a trumpet. I had a saucepan.
  face smile
  pose relax
  push
- A thin yellow line appears behind the harbour. It looks around, a little, before it comes up all the way.
  Hikari face moved
music commu_heart
Hikari: It only came up for four minutes. It looked at me, and I hit the saucepan, and it went down again. But it had seen that somebody was there.
  face moved
Hikari: I promised it, then. Every day. Wherever it comes up.
  face shy
  blush 1
  pose shy
- You look for something in your pockets. There's a bunch of keys. It's not a trumpet, either.
  Hikari face surprised
choose
  Jingle. -> jingle agree
label jingle
sound se_lumeth keys
- It's not very loud. But the sun hears it, and puts its whole weight on the roof.
  background roof_day @10
  Hikari face laugh
  Hikari pose cheer
Hikari: GOOD MORNING!
  face laugh
  shake camera 0.01 8 @0-30
- Below you, a dozen windows open. Nobody complains. They've got used to it, and by now they'd miss it.
  Hikari face smile
result auto
