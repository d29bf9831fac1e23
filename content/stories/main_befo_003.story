title Twelve for Dinner
synopsis There'll be a ball again. The cast list has eleven names on it. The cast doesn't.
others Odo = odo_001

wears Bretta pr 1
wears Bretta ex 1
scene studio Suzume Bretta Calira
music commu_day

- There's a poster on the studio's door. "The Scarlet Masque. Saturday. Until midnight." Bretta has hammered it on with nine nails.
  Suzume face bold
  Bretta face bright
  Calira face smile
Bretta: Eleven dancers! I've carved a new mask for the one that's gone! It's a bit like a chair, but it's got feelings!
  face bright
  pose greet
Calira: I've tried the steps in the water. You fall more slowly there, and it looks as if you meant to.
  face smile
  pose relax
Suzume: Then on my command! And one, and two, and everybody turn to your neighbour!
  face bold
  pose start

wipe stage Suzume Bretta Calira
music commu_tense
- It works the first time. That is what's wrong with it.
  Suzume face surprised
  Bretta face curious
  Calira face thinking
Suzume: Who did I turn to?
  face surprised
  pose think
Bretta: Me! No. I had Calira.
  face curious
Calira: I had somebody with cold hands. I thought it was the draught.
  face serious
shot all
P: How many of you are there?
- They count. There are eleven. They dance it again, with the lamps down, as it's meant to be. And you count as well.
  Suzume face anxious
  Bretta face anxious
  Calira face serious

choose timed
  Twelve. -> twelve 20 right
  Eleven and a half. -> half 10
  Say nothing, and count again. -> again 15

label half
Bretta: Which half?!
  face shocked
  pose hurry
  Suzume face shocked
jump who
label again
- Twelve. You count from the left, from the right, and lying down. Selka would be proud of you.
  Suzume face anxious
jump who
label twelve
Calira: Then he's not a draught. He can waltz.
  face surprised
  pose surprised

label who
music commu_comic
shot Suzume
Suzume: A ghost! I'm going to challenge it! Politely! From over here!
  face bold
  pose start
  push
shot all
Bretta: Ghosts don't wear out a floor. Look. The heel's worn on the outside. That's somebody who's stood on ladders a lot.
  face thinking
  pose think
  Calira face curious
Calira: And he leads as if he'd once had somebody to lead. There's room in his arm for her. All the time.
  face moved
  Suzume face moved

music commu_heart
- Nobody says a name. In the boiler room a door is closed, very gently, by somebody who's never been gentle with that door.
  Calira face thinking
  Bretta face surprised
  Suzume face surprised

choose
  We ask him. -> ask
  We keep a place free. -> free

label ask
Calira: If you ask him, {P}, he'll say it's the boiler. Let him keep the mask. That's what it's for.
  face smile
  refuse
jump evening
label free
Suzume: Twelve hooks, twelve dancers. Then it comes out even! I've always said so!
  face bright
  nod

label evening
scene wings Bretta
  Bretta wears 2
music commu_tense
- Saturday, a quarter to midnight. The whole hall is red. Bretta has got her mask in her hand.
  Bretta face anxious
Bretta: It's so loud in me, {P}, always. With that thing on, I can hear the others. I can hear Suzume counting, and Calira humming.
  face shy
  pose shy
  push
Bretta: What if I lose that, when I take it off?
  face anxious

choose
  Then put it on again. -> put 10
  You'll remember how it goes. -> remember 20 right
  I'll tell you what they hum. -> tell 15

label put
Bretta: Ha! Like a hat! That's practical!
  hold mask on
  face laugh
jump go
label remember
Bretta: Like with a nail. Once it's in, it's in.
  face moved
  nod
jump go
label tell
Bretta: You'd write it down for me? Then I'll bring you a plank. For the paper.
  face bright
  blush 1

label go
- The first violin breathes in. Somewhere behind you, a size forty-four steps out of the dark and holds out his arm.
  Bretta face surprised
result auto
