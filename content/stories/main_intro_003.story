title Whoever Takes It Off First
synopsis There's a chest under the stage, with eleven masks in it and a warning on the lid.
others Odo = odo_001

scene wings Bretta
music commu_comic

- Bretta has been under the stage since noon, because of a squeak. You can hear her through the floor. You can always hear her.
  Bretta face serious
Bretta: {P}! I've found it! It isn't a squeak, it's a hinge! And there's something hanging on it!
  face bright
  pose cheer
- It's a chest, black and red, as long as a bed. On its lid somebody has written in gold: "Whoever takes it off first has lost."
  Bretta face curious
Bretta: Takes what off? Lost what?
  face thinking
  pose think

cast Calira Bretta Suzume
Suzume: A riddle! I'll open it! If anything flies out, I'll catch it!
  face bold
  walk RUN_IN_RIGHT
  Calira walk IN_LEFT
  Bretta face laugh
Calira: It's been quiet down there for eleven years. I'd knock first.
  face smile
  nod
  Suzume face surprised
sound se_lumeth knock
- So Suzume knocks. And from inside, something knocks back.
  shake camera 0.03 12 @0-30
  Calira face surprised
  Bretta face shocked
  Suzume face shocked
  Bretta pose surprised
shot Suzume
Suzume: ...I'm not afraid. I've only gone up on my toes so that I can see better.
  face anxious
  push
shot all
- Bretta lifts the lid. It was a wooden nose. There are eleven masks, all red, each with a face of its own, and twelve hooks.
  Bretta face moved
  Calira face curious
  Suzume face relieved
Odo: The Scarlet Masque. That was the last evening before we closed. They danced until midnight, and nobody knew who was who.
  Calira face surprised
P: And whoever took off the mask first?
Odo: Had lost.
  Bretta face curious
Suzume: Lost what?
  face curious
- But Odo has got to see to the boiler. Quite suddenly.
  Calira face thinking

music commu_tense
choose
  We put them on. -> on 15 right
  We put them back. -> back 5
  We count the hooks again. -> hooks 20 right

label hooks
Calira: Twelve. And eleven masks. Then one has gone for a walk.
  face serious
  pose think
jump try
label back
Bretta: Back? But then they'll have been woken up for nothing!
  face sad
  pose pout
jump try
label on
Suzume: Three, two... I'm the one with the beak!
  face laugh
  pose cheer

label try
music commu_comic
- They tie them on. And then something odd happens. Bretta goes quiet.
  Bretta hold mask on
  Suzume hold mask on
  Calira hold mask on
  Bretta face normal
  Suzume face normal
  Calira face normal
shot Bretta
Bretta: ...I think I'd like to sit down a little. And listen.
  face shy
  pose shy
  push
shot all
Calira: I wouldn't! I'd like to tell you about the sea! Did you know it's got waves? All of them different! I've never told anybody, I never stop swimming for long enough!
  face laugh
  pose hurry
  Suzume face surprised
Suzume: Please be careful with the steps, everyone. There are four of them. Somebody could fall.
  face anxious
  pose serious
  Bretta face moved
- You look at them. They look at you, out of three strange red faces, and have never looked so much like themselves.
  Calira face smile
  Suzume face smile
  Bretta face smile

scene hall
music commu_night
- That night a light is burning in the hall. Somebody is dancing, quite alone, from one end of the stage to the other.
- In the morning there are footprints in the dust. They're a size forty-four. And under the stage hang ten masks.
result auto
