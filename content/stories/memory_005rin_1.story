title One Screw Left Over
synopsis Rinko has repaired the whole theatre. Something is always left.

scene attic Rinko
music commu_comic

- There's a jam jar on Rinko's workbench. It's full of screws, and each of them has a little paper flag.
  Rinko face serious
P: "Lobby clock." "Mixing desk." "Selka's scooter." What's this?
Rinko: Left over. There's always one. Old engineers' saying.
  face bored
  pose relax
- You count. There are sixty-three. The lobby clock has been running like a lobby clock for weeks.
  Rinko face anxious

choose timed
  Did you forget them? -> forget 5
  They need you to come back. -> back 20 right
  Can I have one? -> one 15

label forget
Rinko: I've never forgotten a screw in my life, {P}. You may write that on my grave. With four screws.
  face displeased
  pose pout
jump tell
label one
Rinko: No. ...Which one?
  face shy
  refuse
jump tell
label back
- She puts down the soldering iron. That's how you know it's serious.
  Rinko face surprised

label tell
Rinko: When I was small, I repaired our radio. Properly. Everything in its place. It played for nine years, and nobody ever called me into the living room again.
  face sad
  pose sad
  push
Rinko: So now I leave one out. Not an important one. Only so that it rattles a bit, sometime in autumn. And then they say: "Where's Rinko?"
  face shy
  pose shy
- Somewhere below you, a door flies open.
  Rinko face surprised
scene lobby Selka Rinko
music commu_day
Selka: There you are! I've looked on all floors! Come on, there's soup, and Mirea's told a joke, and she's forgotten the end of it!
  face bright
  pose hurry
  Rinko face surprised
Rinko: Is something broken?
  face serious
Selka: No? You weren't there. That's what was wrong.
  face curious
  nod
  Rinko face moved
music commu_heart
- For a moment she stands there with her screwdriver, like somebody who's rung the bell at an open door.
  Selka walk RUN_OUT_LEFT
  Rinko face moved
cast Rinko
Rinko: ...{P}? Hold the jar for a moment. I think I've got some things to tighten.
  push
  face smile
  pose glad
result auto
