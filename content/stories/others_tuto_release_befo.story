title The Wrong Ferry
synopsis Somebody hands you a headset. There's no time to give it back.
scene harbour_dark Rita
music commu_dusk

- Sunday, ten to eight in the evening. You've got a suitcase, an umbrella and a ticket for the last ferry.
  Rita face troubled_smile
  Rita look 50 0
- There's a stage on the pier, about the size of a good carpet. It looks as if it were waiting for somebody, too.
  Rita face thinking
  Rita pose think
Rita: There you are! Headset. Torch. List. You're late, but you've got exactly the face for it.
  face bright
  pose greet
P: For what?
  Rita face curious
- She ducks behind a crate. Click. The first lanterns go on.
  Rita go below
  background harbour_half @50
Rita: For the producer. He has just written: he's on the ferry. It's a lovely ferry. It goes the other way.
  come below
  face smile
  pose think
P: I'm only here because...
  Rita face surprised
Rita: Me too! We're on in half an hour. What do I write on your badge?
  background harbour @10
  face laugh
  pose cheer
label tuto_skip_input_name
popup input_name
Rita: "{P}". It suits the headset. Come along, they're behind the fish crates.
  background harbour
  face smile
  nod

scene harbour Kaede
music commu_day
- Behind the crates it smells of hot ribbon. Somebody has just put down a teapot. She irons with it.
  Kaede face serious
Kaede: Oh! Good evening! Please don't look yet, it's only warm on one side.
  face shy
  pose shy
popup cutin_1
Kaede: I'm Kaede. When my knees shake, I bow. Then it looks as if it were meant.
  face smile
  pose greet

scene harbour Yuzuna
- Beside the tallest crate stands somebody who smells of lemon. She's looking at the sea as if it were a timetable.
  Yuzuna face bored
Yuzuna: Wind from the left. So I turn to the right in the second verse, or I'm wearing the flag.
  face thinking
  pose think
popup cutin_2
Yuzuna: Yuzuna. I don't talk much before eight. After eight I dance.
  face bold
  pose relax

scene harbour Bretta
- From under the stage come two boots, a hammer, and then all the rest.
  Bretta face bright
Bretta: She holds! I've jumped on her twenty times. She only squeaks in one place, and I know which song that is!
  face bright
  pose cheer
popup cutin_3
Bretta: Bretta! If it's wood, I built it. If it's loud, that's also me!
  face bold
  pose greet

label tuto_skip_tselect3
scene harbour Yuzuna Kaede Bretta
music commu_heart
Rita: One of them has to go out first and say good evening. That's the whole job, really. The rest is lamps. Who is it?
  Yuzuna face bold
  Yuzuna pose relax
  Kaede face shy
  Kaede pose shy
  Bretta face bright
  Bretta pose enjoy
choose type
  Yuzuna, who has read the wind. -> fairy
  Kaede, who bows when it shakes. -> princess
  Bretta, who knows the squeak. -> angel

label fairy
Yuzuna: Me? ...Fine. Then hold the lemon, {P}. Don't eat it. It's for luck.
  face shy
  pose relax
jump ready
label princess
Kaede: M-me? Then I'd better start bowing now, {P}. I'll be done by half past.
  face surprised
  pose shy
jump ready
label angel
Bretta: Yes! I'll say it so that the ferry hears it, {P}!
  face bright
  pose cheer

label ready
Rita: Good. And now quickly, before anybody sees: this is how it works with the lights.
  Kaede face curious
  Yuzuna face curious
  Bretta face curious
