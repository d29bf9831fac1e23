title Thirty-Seven
synopsis On Selka's way home one is missing.

scene street Selka
music commu_dusk

- Rehearsal ran late. Selka's way home and yours are the same as far as the bridge. She doesn't talk. She's busy.
  Selka face serious
Selka: ...Nineteen, twenty, hello, {P}, please don't say a number, twenty-one.
  face serious
  pose think
P: What are we counting?
Selka: Street lamps. From the theatre to my front door. Twenty-two. There are always thirty-seven.
  face smile
  pose relax
- There's a bakery, which she greets, and a dog, which she doesn't, because he once barked at seventeen, and she had to start again. It gets dark. The lamps come on.
  Selka face curious
  background street_night @240

choose shuffled
  Why always? -> why 15 right
  What if you miscount? -> miscount 10
  Say "twenty-four" by accident. -> accident 5 wrong

label accident
Selka: Twenty-four. Twenty... {P}! Now I've got two twenty-fours in my head, and they're arguing!
  face angry
  pose pout
- You walk back to the theatre together and begin again. She thinks you don't notice that she likes it.
  Selka face smile
jump dark
label miscount
Selka: I don't. That's the nice thing about lamps. People say "soon", and "perhaps", and "at the weekend". A lamp says: thirty-one.
  face smile
  pose greet
jump dark
label why
Selka: My father was on the ferries. He said: "When you've counted the lights as far as the harbour and back, I'm home." So I did. Every evening.
  face smile
  pose relax
Selka: Sometimes I had to count rather slowly.
  face shy
  pose shy

label dark
music commu_night
- At the corner by the bridge she stops, with one foot in the air.
  Selka face surprised
  Selka pose surprised
Selka: Thirty-six.
  face sad
  pose sad
- The last lamp is dark. There's a moth on it, who's just as puzzled.
shot Selka
Selka: That's... it doesn't matter, does it? It's only a bulb. Somebody'll come. On Monday, perhaps.
  face anxious
  push
- Her door is right there, green, ten steps away. She looks at it as if it were on the other side of the sea.
  Selka face sad
Selka: Isn't it silly? He's been home for years. He's sitting in there with soup. And I still can't go in at thirty-six.
  face crying
  pose sad

choose timed
  Stand under it and hold up your phone. -> light 20 right
  Count her in. -> her 15
  Carry her to the door. -> carry 10

label carry
Selka: Put me down! {P}! You're... that's four steps, five, that doesn't count, that's cheating!
  face surprised
  pose hurry
Selka: ...Put me down at nine. I'll do the last one myself.
  face shy
  pose shy
jump home
label her
P: Thirty-six lamps. And one who is always on.
Selka: Who... oh. Oh! That's bad arithmetic, Captain. That's terrible.
  face moved
  blush 2
  pose shy
  push
jump home
label light
music commu_heart
- It's a small light, and it shakes a little, because you have to stand on a flowerpot. The moth comes over at once.
  Selka face surprised
  Selka pose idle
  push
Selka: ...Thirty-seven.
  face moved
  pose glad

label home
music commu_heart
shot Selka
- Behind the green door somebody puts two plates on a table. You can hear it from here.
  Selka face smile
Selka: {P}? On the way back you've got thirty-six. Will you manage?
  face curious
  pose think
P: I'll count slowly.
  Selka face moved
Selka: Then I'll leave the light on in the kitchen. It's number thirty-eight. I've never told anybody about thirty-eight.
  face smile
  pose greet
- On Monday the lamp works again. Somebody has drawn a small number on its post, and beside it a moth.
  Selka face bright
result auto
