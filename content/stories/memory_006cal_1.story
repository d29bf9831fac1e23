title Two Fifty-Nine
synopsis Calira can hold her breath for three minutes. Nearly.

scene harbour_dark Calira
music commu_night

- Five in the morning, at the end of the pier. You've got a towel, a stopwatch and no idea why you said yes.
  Calira face smile
Calira: You press when I'm gone, and again when I'm back. In between you needn't do anything. That's the best part, in between.
  face smile
  pose relax
- There's a ring on the water, then a smaller one, and then only sea. You count along, although the watch does that. She comes up at two fifty-nine.
  Calira walk RUN_OUT_RIGHT
P: One more second, and it's three minutes.
  Calira walk IN_RIGHT
  Calira face bright
Calira: Yes.
  face smile
  nod
P: That was two fifty-nine yesterday, too. And on Monday.
  Calira face surprised

choose
  You do it on purpose. -> purpose 20 right
  You need a bigger breath. -> breath 5
  Perhaps the watch is wrong. -> watch 10

label watch
Calira: Watches are always right. That's why you shouldn't ask them everything.
  face thinking
jump tell
label breath
Calira: I've still got half of it left. I let it out on the way up, so that the fish get something out of it.
  face smile
  refuse
jump tell
label purpose
Calira: ...You're the first person who's noticed. And you're not even wet.
  face surprised
  blush 1

label tell
Calira: At three minutes, it's a record. Then somebody comes with a list. And then I'd be down there with a list.
  face troubled_smile
  pose think
Calira: It's the only place where I'm not good at anything. I'm simply there.
  face smile
  pose relax
  push
- You look at the stopwatch for a while. Then you throw it, not very far. It makes a ring on the water, too.
  Calira face shocked
  Calira pose surprised
  Calira look 40 -30
music commu_heart
Calira: {P}!
  face laugh
  pose cheer
- She jumps in after it. You don't count. You hum something, until it gets light, and until you've got to the second verse.
  Calira walk RUN_OUT_RIGHT
scene harbour_day Calira
music commu_heart
Calira: I could hear that, down there. You're a bit flat. I wanted to know how it goes on.
  face moved
  pose glad
P: How long was it?
Calira: I don't know.
  face bright
- She says it like somebody who's been given a very large present.
  Calira face smile
  push
result auto
