title Postage Due
synopsis Who writes to a letterbox?
others Odo = odo_001, Postman

wears Ayune ex 1
wears Dorote ex 1
wears Rinko ex 1
scene stage_letters Ayune Dorote Rinko
music commu_heart

- After the last line nobody claps. They're all looking up at the letters, and each one has found their own.
  Ayune face moved
  Dorote face anxious
  Rinko face surprised
Rinko: Is that good?
  face troubled_smile
Ayune: Listen. Nobody's putting on a coat.
  face moved
  pose glad
- Then it comes, from the back to the front, like rain across a roof.
  Dorote face moved
  Dorote pose glad
  Rinko face bright
  Rinko pose cheer

scene lobby Dorote Rinko
music commu_dusk
- Eleven o'clock. Hundreds of people have said good night. None of them said "umbrella".
  Dorote face sad
Dorote: Perhaps they've moved away. Perhaps they've simply got dry.
  face sad
  pose sad
Rinko: We'll sing it again tomorrow. You said so.
  face serious
  pose serious
  Dorote face troubled_smile
- There's a rattle at the door. It's the letterbox. Somebody is looking in from outside, the way you look in on a sleeping child.
  Dorote face surprised
  Dorote pose surprised
  Rinko face surprised
Postman: Oh! I beg your pardon. I only wanted to... There isn't any post at this hour. I know that. I am the post.

scene theatre_late Dorote
music commu_heart
- He's got a grey cape, a grey bag, and no umbrella at all.
  Dorote face curious
Dorote: You've brought all of them. A hundred and eleven letters, in eleven years. And nobody ever took one out.
  face moved
Postman: You aren't supposed to think about it. It's a box, and you put things in. But there were weeks in between when nobody wrote. And it did look so forgotten.
  Dorote face moved
  push
Postman: So once I wrote one myself. Only a few lines. That it shouldn't mind. And whether it would please lend me an umbrella, if it had one left over in there.
  Dorote face crying

choose
  Give him yours. -> yours 20 right
  "Dear you." -> dear 15
  Ask for the postage. -> postage 5

label postage
Postman: It hadn't got a stamp, that's true. I carried it on foot. It was only four steps.
  Dorote face laugh
jump give
label dear
Dorote: "Dear you." That's how the song was addressed. It was for you. I'm so sorry that we didn't know your name.
  face moved
  blush 1
  pose shy
jump give
label yours
- You hold it out to him. He looks at it for a long time before he takes it. Then he opens it, and it's the stage umbrella, with the stars inside.
  Dorote face moved

label give
Dorote: Answers ought to be delivered by hand. I've carried it about with me all evening.
  face smile
  nod
- It's a small envelope with red wax. He turns it over, twice. In eleven years and four months, he says, it's the first one with his name on it.
  Dorote face moved
Dorote: I haven't written a name on it.
  face surprised
Postman: It says "You".

scene lobby Rinko Dorote Ayune
music commu_night
Rinko: I've oiled the letterbox. It doesn't sneeze any more. I left it the hum.
  face smile
  pose relax
Ayune: It needs something in it by tomorrow morning. So that he's got something to look at.
  face smile
  nod
- Dorote has already sat down on the stairs, with a sheet of paper on her knees.
  Dorote sit relax
  Dorote face smile
shot Dorote
Dorote: "Dear letterbox..."
  face shy
  blush 1
  push
result auto
