title Twelve, and Twelve Back
synopsis There's a milestone in the ditch. Isaura can't leave it like that.

scene theatre Isaura
music commu_day

- Isaura is standing in front of the theatre, in running shoes. Beside her stands a stone as tall as a child.
  Isaura face bright
Isaura: Good morning, {P}! I've found him in the ditch behind the bus stop. Read what it says on his stomach!
  face bright
  pose glad
P: "Theatre, 12 miles."
Isaura: And where was he lying? Next to the theatre! He's been telling people rubbish for years. Imagine how that feels.
  face troubled_smile
  pose hurry

choose
  Let's ring the council. -> council 5
  Where does he belong? -> belong 15
  Right. Twelve miles, then. -> miles 20 right

label council
Isaura: I've rung them. They said it'd take eight weeks. I said I'd be back by lunch!
  face bold
  pose start
jump off
label belong
Isaura: Twelve miles away! That's the good thing about him. He brings his own address.
  face laugh
jump off
label miles
- She beams at you in such a way that you only notice afterwards what you've said.
  Isaura face laugh
  Isaura pose cheer

label off
wipe park Isaura
music commu_comic
- Mile one. She runs with the stone. You've got a bicycle.
  Isaura face smile
  Isaura pose relax
- Mile three. She's telling you about her aunt. She hasn't breathed in yet.
  Isaura face bright
  Isaura pose enjoy
- Mile five. You're pushing the bicycle. She's offered to carry it.
  Isaura face curious
P: Don't you ever... get out of... breath?
Isaura: I don't know! I've always arrived first!
  face curious
  pose think

scene hill Isaura
music commu_dusk
- Mile nine goes uphill. For the first time it's quiet. Isaura's looking straight ahead, at the place where the road stops being a road, and is only sky.
  Isaura face serious
Isaura: Do you know what I don't like, {P}? The tape.
  face troubled_smile
  push
P: Which tape?
Isaura: At the finish. Everybody claps, and you've got a medal, and your legs ask: "And now?" I never know what to tell them.
  face sad
  pose sad
- She shifts the stone over to her other shoulder. He doesn't say anything, either. But it's a friendly sort of silence.
  Isaura face thinking

- Mile twelve. Beside the road there's a square hole in the grass, with forget-me-nots round it. She lets him down into it. It makes a sound like a key.
  Isaura face surprised
  Isaura pose surprised
music commu_heart
Isaura: He fits! {P}, he fits! Look how straight he's standing!
  face moved
  pose cheer glad
- You lie down in the grass, for a few years or so. So it's you who sees it: on the back, where it was always too dark in the ditch, there's something written, too.
  Isaura face curious

choose
  Read it to her. -> read notice
label read
P: "And 12 back. You can do it."
  Isaura face surprised
- She goes round the stone. She reads it for herself. She reads it once more, with her finger.
  Isaura face moved
Isaura: That's what I could tell them.
  face moved
  push
P: Who?
Isaura: My legs!
  face laugh
  pose start
- You've still got the bicycle. She's got you on the carrier, because you asked very nicely. At mile seven, downhill, with the sea in front of her, she breathes out for the first time.
  Isaura face relieved
  Isaura pose relax
result auto
