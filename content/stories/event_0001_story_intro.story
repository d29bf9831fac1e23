title Post for the Lanterns
synopsis A letter comes to the theatre's house, and it has come by water.

scene entrance Noemi Calira
music commu_day

- Noemi is knitting standing up, because the bench is full of wool. Calira has been for a swim. She still smells of the sea.
Noemi: If you'd hold out your arms for a moment... thank you. You're a very good chair.
  face smile
  pose relax
Calira: I've been told "good swimmer". "Good chair" is new.
  face bright
  pose own
  Noemi face laugh

music commu_comic
- Outside somebody is coming up the path with a lamp. It's lit. It always is. She hangs it up beside the door.
  doors
  Noemi face surprised
  Calira face curious
cast Noemi Calira Fenna
Fenna: Post! It was in the harbour! Not "at" the harbour. In it!
  face laugh
  walk RUN_IN_RIGHT
  Noemi face surprised
  Noemi pose surprised
P: Letters usually come through the slot.
shot Fenna
Fenna: This one came in a bottle, in a boot, in a net. I had to go down the old ferry stairs. All the way, where it's properly dark. It was lovely.
  face scheming
  pose greet
  push
shot all
- The ink has run. You can still read "lantern night", "Saturday", and "please, it has been so quiet since".
  Noemi face thinking
  Calira face thinking
  Fenna face curious
Noemi: Since when?
  face troubled_smile
  pose think
Calira: Since the island ferries stopped. I swim past the pier every morning. There are hooks for three hundred lanterns, and rust on every one.
  face serious
  pose serious
  Fenna face sad
- Fenna looks out at her lamp. Noemi looks at her wool. You can practically hear two ideas getting up at the same time.
  Fenna face surprised
  Noemi face surprised

choose
  We'll hang up our own. -> own
  Who wrote the letter? -> who
  Can you knit a lantern? -> knit

label knit
Noemi: You can't. It would be completely useless, and much too warm, and... {P}, what's your favourite yellow?
  face moved
  blush 1
  pose glad
jump go
label who
Fenna: There's no name. Only a lighthouse, drawn by someone who's got a shaky hand and likes it very much.
  face thinking
  pose think
jump go
label own
Calira: Three hundred hooks. Then I'd better get the high ones. And the ones under water.
  face bold
  pose start

label go
music commu_heart
Fenna: Saturday, then! I'll bring the lamps. And spare lamps. And one for whoever wrote this, so that we recognise them.
  face bright
  pose hurry
  Noemi face smile
  Calira face smile
- She's out of the door before it has opened all the way. She's left the lamp hanging there, beside the door. It's still on.
  Fenna walk RUN_OUT_RIGHT
  doors
  Noemi face laugh
  Calira face laugh
cast Noemi Calira
Noemi: ...She'll be back. Nobody forgets a light on purpose.
  face smile
  pose relax
  push
