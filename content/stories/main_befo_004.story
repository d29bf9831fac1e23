title Two Thirds of a Song
synopsis There's a man who knows every one of their songs by heart. Nearly.
others Busman

wears Isaura pr 1
wears Isaura ex 1
scene studio Alba Perrin Isaura
music commu_day

- On the floor of the studio lies line seven, as a map. It has twenty-three stops. Isaura has run all of it before breakfast.
  Alba face smile
  Perrin face smile
  Isaura face bright
Isaura: The bus takes forty-four minutes! I took an hour and two. But I had the wind against me, and a dog!
  face bright
  pose cheer
Alba: I took twelve. I waited for you both. At both ends.
  face laugh
  pose relax
Perrin: And I just got on. All day, there and back. You wouldn't believe what people tell you on a bus.
  face wink_right
  Isaura face curious
P: What did he tell you?
Perrin: Nothing. But he hums. He knows every song we've ever done, {P}. Up to ten past ten.
  face thinking
  pose think
  Alba face surprised
Isaura: Only up to there? Every time?
  face sad
  pose sad

wipe street_day Isaura Perrin
music commu_dusk
- You go along. The post office, the dentist's, the swimming pool. The bus hums, and so does the man with the cap.
  Isaura face smile
  Perrin face smile
- In the middle of "Paper Comets" he stops. It sounds as if somebody had shut a window.
  Isaura face surprised
  Perrin face anxious
Busman: I don't know how that one goes on. So I've made something up. It's probably all wrong.
  Perrin face moved

choose
  Ask him what he's made up. -> made 20 right
  Sing him the end. -> sing 10
  Say nothing, with all your might. -> quiet 15

label sing
Busman: Don't! Not like that. Not between the dentist's and the swimming pool.
  Isaura face shocked
jump plan
label quiet
Isaura: It's so good, though! It goes up! I'm not saying anything! But it goes up!
  face troubled_smile
  pose hurry
jump plan
label made
- He hums it, very quietly, all the way to the swimming pool. It isn't anything like the real one. It's rather lovely.
  Isaura face moved
  Perrin face smile

label plan
wipe studio Alba Perrin Isaura
music commu_comic
Alba: We could let the air out of a tyre. Just the one. Just a little.
  face scheming
  pose think
Perrin: Nope. Somebody's standing at every stop.
  face serious
  refuse
  Alba face troubled_smile
Isaura: Then I'll run ahead and tell them. All of them! "It'll be four minutes late today, there's a song!"
  face bright
  pose cheer
- It goes quiet. That's how it sounds when an idea turns out to be a good one.
  Alba face surprised
  Perrin face surprised
Perrin: We only asked him. We didn't ask the others.
  face moved

choose timed
  Isaura runs, and Alba drives. -> both 20 right
  We'll telephone. -> phone 10
  I'm coming, too. -> too 15

label phone
Alba: At stop nineteen there's only a cow, {P}. She'll pick up. She won't write it down.
  face laugh
jump evening
label too
Isaura: Really? Then you take the stops that are downhill!
  face bright
  pose glad
jump evening
label both
Alba: One from each end! Whoever gets to the dentist's first has won!
  face bold
  pose start
  Isaura face bold

label evening
scene theatre_night Isaura
  Isaura wears 2
music commu_tense
- Saturday, ten to ten. Twenty-two stops have said yes. At the last one an old man said: "I've stood here for thirty years. What's four minutes?"
  Isaura face smile
- Isaura should have gone in long ago. She's jumping from one foot to the other.
  Isaura face anxious
Isaura: You know why I always run, {P}? I'm afraid it'll be over before I get there.
  face shy
  pose shy
  push
Isaura: And tonight I've got to stand still. For the whole ending. I've never tried that.
  face anxious

choose
  I'll stand still with you. -> with 20 right
  Then run on the spot. -> spot 10
  It can't begin without you. -> begin 15

label spot
Isaura: Ha! I do that anyway. You just can't see it under the dress.
  face laugh
jump go
label begin
Isaura: ...No. It can't, can it? It'd have to wait for me!
  face surprised
  nod
jump go
label with
Isaura: Both of us? All right. But no wobbling!
  face moved
  blush 1

label go
- The bell rings. It's the song with the swallow tonight. Across the street a blue bus puts its lights on.
  Isaura face bold
result auto
