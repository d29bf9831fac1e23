title The Echo Has a Request
synopsis For eight years Liesel has had the best echo in the valley. Today it answered back.

wears Liesel pr 1
wears Liesel ex 1
scene hill Liesel
music commu_day

Liesel: Hollareidulijöööö!
  face bright
  pose cheer
- A flock of sheep sits down. On the other side of the valley, the wall of rock thinks it over. Then it comes back, clear as a bell.
  Liesel face smile
- "...dulijöööö!"
  Liesel face laugh
Liesel: Did you hear that, {P}? That's my echo! I've had it since I was fourteen. There's none like it. Others only repeat things. Mine MEANS it!
  face laugh
  pose enjoy

choose
  Say hello from me. -> hello 20 right
  May I try? -> try 10
  It's a bit late, isn't it? -> late 15

label late
Liesel: It's got short legs. You can't rush it.
  face serious
jump town
label try
- You try. It sounds like a bucket falling down a well. The wall of rock remains tactfully silent.
  Liesel face laugh
jump town
label hello
Liesel: Hello from {P}-öööö!
  face bright
- "...ööö?" It almost sounded as if it wanted to know who that was.
  Liesel face curious

label town
Liesel: In town nothing comes back, you know? In the theatre they've got velvet on the walls. I sing something into it, and it's gone. They clap, yes. But nobody ANSWERS.
  face sad
  pose sad
  push
- She wipes her nose on her sleeve, puts her hands round her mouth, and takes a breath that pulls the grass sideways.
  Liesel face bold
  Liesel pose idle
Liesel: Hollareiiii!
  face bright
  pose start
- Nothing.
  Liesel face surprised
- Still nothing. Then: "...Could you do that at ten? I've only just got the baby to sleep!"
  Liesel face puzzled
P: ...
  Liesel face shocked
  Liesel pose surprised
Liesel: {P}. My echo's had a baby.
  face shocked

scene hill Liesel
music commu_comic
- It takes three hours, down into the valley and up again on the other side. Liesel doesn't say a word the whole way. In front of a hut sits a woman with blond plaits and a cradle.
  Liesel face anxious
others Woman
Woman: Oh! Are you on a walking tour? You'll have to excuse me, I'm not quite myself. My echo's broken.
  Liesel face curious
Liesel: YOUR echo?
  face surprised
Woman: I've had it since I was sixteen. Every Sunday I stand here, and sing a bit, and over there on the other side it comes back. Only this morning it started on its own.
  Liesel face moved

- They look at each other. Liesel opens her mouth. She shuts it again. She does that several times.
  Liesel face shocked
  Liesel blush 1

choose
  Sing something. Softly. -> softly agree
label softly
music commu_heart
Liesel: ...Hollarei?
  face shy
  push
- The woman puts her hand over her mouth. And then, through her fingers, quite small, so as not to wake anybody:
  Liesel face moved
Woman: ...dulijö.
  Liesel face crying
- For eight years they've been answering each other. For eight years each of them thought it was only herself.
  Liesel face moved
  Liesel pose glad

scene stage Liesel
  Liesel wears 2
music commu_bloom
- On Saturday Liesel's got a solo. Before it begins, she steps up to the very edge of the stage. The velvet's waiting to swallow everything.
  Liesel face serious
Liesel: Hollareidulijöööö!
  face bright
  pose cheer
- It's gone. She nods, like somebody who's known it all along. And then it comes from the very last row, from under a hat with a feather on it, with a baby in its arms, and it's nearly on time.
  Liesel face shocked
- "...dulijöööö!"
  Liesel face laugh
  push
result auto
