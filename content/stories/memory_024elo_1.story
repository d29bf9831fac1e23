title X Marks the Oak
synopsis There's a white cross on the old oak. Elowen has moved in.

others Gardener
scene park Elowen
  Elowen hide
music commu_tense

- The oak in the park is three hundred years old. Since Sunday there's been a white cross on its trunk, and since Sunday evening there's been an idol in its crown.
Elowen: Stop. Who goes there? Squirrel or council?
P: It's me. You've got a rehearsal.
Elowen: I've done it. From up here. And please whisper, the owl's asleep. She says I'm flat in bar nine, but she says that about everybody.
- It rustles. Two boots appear, then a face full of bark. She's come down as far as the lowest branch, and not a twig further.
  Elowen come above
  Elowen face bold
Elowen: They want to cut him down, {P}. A cross means "away with it". I know about that sort of thing. I'm from the forest.
  face angry
  pose scold

choose
  Come down, and we'll talk to them. -> down 10
  What do you need up there? -> need 20 right
  How long do you mean to stay? -> long 15

label down
Elowen: That's what they're waiting for! You come down to talk, and when you've finished talking there's a car park.
  face displeased
jump two
label need
Elowen: Cheese. And a second pillow, the woodpecker's got the first. And... could you perhaps come by now and then? It's rather quiet at night.
  face shy
jump two
label long
Elowen: He's three hundred. I think I can manage a week.
  face bold
  pose cheer

label two
music commu_dusk
- Monday. You send the cheese up by rope. In return a drawing comes down. It's the theatre, from above, with a lot of tiny people in front of it.
  Elowen face smile
Elowen: You can see who's early. You can see who turns round again at the door. There's a boy who listens at the side window each Tuesday, because it's open a crack. I've told Odo to leave it open.
  face smile
  pose relax
P: You know a lot about people, for somebody from the forest.
Elowen: People are only shy animals with tickets.
  face thinking
  pose think

scene park Elowen
music commu_tense
- Tuesday, seven o'clock in the morning. A man in green overalls is coming across the lawn. He's got a ladder. He's got a saw.
  Elowen face shocked
Elowen: Over my dead body! And there are two owls in it as well. I mean, beside it.
  face angry
  pose angry
Gardener: Good morning. Are you going to be long? I'd like to put up the nesting box.
  Elowen face puzzled
Elowen: The what?
  face puzzled
Gardener: For the owls. The saw's for the board, it sticks out a bit. ...Did you sleep up there?
  Elowen face surprised
  Elowen pose surprised
Elowen: But the cross. The white cross?
  face troubled_smile
  pose hurry
Gardener: That's mine. I paint it on whatever's got to stay. So that nobody makes a mistake.
  Elowen face shocked

- There's a pause, in which an acorn falls. It hits her on the head. It's probably a coincidence.
  Elowen face shy
  Elowen blush 2
choose
  At least he had company. -> company agree
label company
music commu_heart
Elowen: ...Three days, {P}. I've insulted a postman. I've thrown cheese at a dog.
  face sulking
  pose sulk
Gardener: Thirty years I've painted these. People sign things for them. You're the first who's moved in.
  Elowen face surprised
- He takes the pot out of his bag. He asks her to turn round.
  Elowen face curious
scene studio Elowen
music commu_comic
- On Wednesday, in the dance lesson, the teacher stops the music.
  Elowen face bright
P: Elowen, there's a white cross on your back.
Elowen: I know. It means I've got to stay!
  face laugh
  pose cheer glad
result auto
