title Board Thirty-One
synopsis Odile wants to dance without a sound. One plank disagrees.

wears Odile pr 1
wears Odile ex 1
scene stage Odile
music commu_night

- Eleven at night. On the stage there's one lamp, one chair, and on the chair stand four coffee cups in a row. Three are empty.
  Odile face serious
  Odile pose serious
Odile: Again. From the top.
  face serious
- You've been standing in the wings for ten minutes. She turns, she leaps, she lands. You hear nothing at all. It's like watching snow that has made up its mind.
  Odile face normal
- Then: "Eeek."
  Odile face displeased
Odile: Thirty-one.
  face displeased
  pose pout
P: I'm sorry?
Odile: There are ninety boards. I've come to an agreement with eighty-nine. That one answers back.
  face bored

choose
  Bretta could nail it down. -> nail 10
  Dance round it. -> round 5
  What does it say? -> say 20 right

label nail
Odile: She's offered. One doesn't have one's enemies nailed down. It's bad form.
  face reluctant
  refuse
jump coffee
label round
Odile: Round it. I've stood on my toes for fifteen years, {P}. I don't go round things.
  face bold
jump coffee
label say
- She looks at you as if you'd asked the coffee cup for its opinion. Then she looks at the board.
  Odile face surprised
Odile: "Ouch", I assume.
  face thinking

label coffee
Odile: At the academy there was a woman with a stick. Whoever one could hear had to go. I was the last one in the room. It was extremely quiet there.
  face serious
  pose relax
  push
- She drinks the fourth cup standing, on one leg. She probably doesn't even notice that any more.
  Odile hold cup on
  Odile face normal

scene stage Odile
music commu_tense
- Night after night. On Tuesday she tries it from the left. On Wednesday in woollen socks. On Thursday she apologises to the board, very stiffly, in French.
  Odile face troubled_smile
- And then it's Friday, ten past one in the morning. She turns. She leaps. She lands on thirty-one.
  Odile face serious
  Odile pose hurry
- Nothing.
  Odile face puzzled
music off
P: You did it!
- She doesn't move. She's listening. There's really nothing there, not a step, not a breath. There might just as well be nobody on this stage.
  Odile face anxious
shot Odile
Odile: ...{P}? Was I here?
  face anxious
  push

choose timed
  I saw you. -> saw
  Stamp your foot. -> stamp

label saw
Odile: Seen. Yes. One can be seen in a photograph, too.
  face sad
  pose sad
label stamp
music commu_heart
- She lifts one foot. She, who hasn't made a noise since she was seven. She puts it down on thirty-one, hard, with the whole heel.
  Odile face bold
  Odile pose serious
- "EEEK!" It goes through the entire house. In the cellar something falls off a shelf.
  shake camera 0.015 8 @0-30
  Odile face surprised
Odile: Oh. That felt...
  face surprised
  pose surprised
P: Yes?
Odile: Disgraceful. Once more.
  face scheming
  pose own

scene wings Odile
  Odile wears 2
music commu_bloom
- On Saturday she dances the solo in front of a full house. For three minutes you can hear a feather think. And on the very last bar she comes down on thirty-one, and looks straight at the audience.
  Odile face bold
- "Eeek." They're on their feet before the curtain is.
  Odile face moved
Odile: It was a shade too early. I'll speak to it.
  face smile
  pose relax
- On the edge of the stage, where only dancers walk, there's been a fifth cup ever since. It's for the board. It takes it black.
  Odile face wink_right
result auto
