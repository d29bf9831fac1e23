title The Letterbox That Sneezed
synopsis Eleven years of post arrive on the same morning.
others Odo = odo_001

scene theatre_rain Dorote
music commu_dusk

- Tuesday. It rains as if somebody had left it on. There's a brass letterbox beside the theatre's door. Nobody has ever seen it open.
  Dorote face curious
  Dorote pose think
Odo: It's stuck. It was stuck when I came. I've always thought of it as a face.
  Dorote face surprised

scene lobby Dorote Rinko
music commu_day
Dorote: It sneezed. Quite politely. And then a corner of an envelope looked out, and went back in.
  face serious
  pose think
  Rinko face curious
Rinko: That's not a sneeze, that's a spring. Eight hundred hertz, brass, unhappy. Hold my umbrella, {P}.
  face serious
  pose serious
- She takes the pin out of her hair. There's a click, about as loud as a beetle's. Then nothing happens, for exactly as long as it takes to feel silly.
  Rinko face thinking
  Dorote face anxious
Rinko: ...It's thinking.
  face bold
  nod
music commu_comic
- Then the letterbox breathes out.
  shake camera 0.03 14 @0-50
  Dorote face shocked
  Dorote pose surprised
  Rinko face shocked
shot Dorote
Dorote: Letters! {P}, there's no end to them! They're coming up the stairs by themselves!
  face shocked
  pose hurry
  push

scene lobby Ayune Dorote Rinko
  Ayune sit relax
  Dorote sit serious
  Rinko sit relax
music commu_day
- An hour later all of them sit on the floor, in the middle of a hundred and twelve envelopes. Ayune is sorting them. She has her eyes closed.
  Ayune eyes close
  Ayune face relieved
Ayune: This one was written in a kitchen. Onions. This one on a boat. And here somebody has pressed a violet, seven springs ago.
  face smile
  eyes close
  Dorote face moved
Dorote: They've all written to the theatre. The whole time. "When do you open again?" "My grandfather kept his ticket." "Is the moon still hanging in the wings?"
  Ayune eyes blink
  face moved
P: And nobody has ever answered.
  Dorote face sad
  Rinko face troubled_smile
shot Dorote
Dorote: A letter without an answer is like a hand that nobody takes. You can't leave it hanging. Not even once. Not a hundred and twelve times.
  face serious
  pose serious
  push
shot all

choose
  Then we answer them. All of them. -> all 15 right
  Some of them are eleven years old. -> old 10
  We print a nice card. -> card 0 wrong

label card
Dorote: Print?
  face shocked
- It's only one word. You'll never say it again in your life.
  Dorote face displeased
  Ayune face troubled_smile
  Rinko face scheming
jump write
label old
Ayune: So is the violet. It still smells.
  face smile
  pose relax
  Dorote face moved
jump write
label all
Dorote: By hand?
  face moved
P: By hand.
Dorote: With wax?
  face bright
  pose cheer glad

label write
music commu_bloom
- So they write. Rinko draws circuit diagrams in the margins. Ayune puts a leaf into each one. Dorote writes as others dance, and blots nothing.
  Dorote face smile
  Ayune face smile
  Rinko face smile
Rinko: Number one hundred and eleven. "Dear Sir, the moon is still hanging in the wings. It hums a bit. I'll fix it."
  face bold
  nod

music commu_heart
- And then there's one left. It's grey, and thin, and it's been rained on, for years.
  Rinko face curious
  Ayune face curious
  Dorote face surprised
shot Dorote
Dorote: I can't read it. The ink has run. There's only "please"... and "umbrella". No name. No street.
  face sad
  pose sad
  push
shot all
Ayune: It doesn't smell of any house. Only of weather.
  face thinking
  pose think
Dorote: How does one answer somebody who could be anybody, {P}?
  face anxious
- Outside it rains on the letterbox. It's quite empty now, and it hums.
result auto
