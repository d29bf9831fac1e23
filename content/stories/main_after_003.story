title The Twelfth Mask
synopsis Midnight. Nobody wants to be the first.
others Odo = odo_001, Old Lady = lady_001

wears Suzume ex 1
wears Calira ex 1
wears Bretta ex 1
scene stage Suzume Calira Bretta
  Suzume hold mask on
  Calira hold mask on
  Bretta hold mask on
music commu_tense

- The clock strikes twelve. The music has stopped. Twelve dancers with red faces are standing on the stage, and nobody moves.
  Suzume face serious
  Calira face serious
  Bretta face serious
Suzume: ...Does anybody know what you lose?
  face anxious
Calira: No. That's why it's so exciting.
  face smile
- Four hundred and twelve people are holding their breath. Then somebody gets up in row C. She's got a stick, and a hat, and takes her time.
  Suzume face surprised
  Bretta face curious
Old Lady: You've still got the same heels, Odo. I heard them as far as my chair.
  Calira face moved
  Bretta face surprised

scene hall Calira Bretta
  Calira hold mask on
  Bretta hold mask on
music commu_heart
- She has got something in her handbag. It's red. It has hung on a nail in her kitchen for eleven years.
  Calira face surprised
  Bretta face moved
Old Lady: On the last evening, he said: "Nobody will ever dance here again." And I said: "I'll bet you." And neither of us wanted to take it off first. So we went home. Each to our own kitchen.
  Bretta face sad
  Bretta pose sad
Bretta: With the masks on? On the tram?
  face surprised
Old Lady: One is so stubborn, at sixty.
  Calira face smile

scene stage Suzume Calira
  Suzume hold mask on
  Calira hold mask on
music commu_heart
- The twelfth dancer stands in the middle of all that light. He reaches behind his head. It takes a while. He's wearing gloves.
  Suzume face anxious
  Suzume pose think
  Calira face curious
Odo: I've lost.
  Suzume face surprised
  Calira face moved
- It's the quietest sound of the evening: a mask being laid on a wooden floor.
  Calira pose shy

choose
  What did you lose? -> what 15
  Strike up the band. -> band 20 right
  Hold her stick for her. -> stick 20 right

label what
Odo: The bet, producer. And about eleven years. But those had a hole in them anyway.
  Suzume face moved
jump dance
label band
- You give the sign. The first violin has been waiting for it. So has everybody else.
  Suzume face smile
  Calira face smile
jump dance
label stick
- It's warm, and has a small brass bird on its top. She lets go of it the way you let go of a railing.
  Calira face smile

label dance
scene stage Suzume Calira Bretta
  particles petals 0 2.4 -1.1
  Suzume hold mask on
  Calira hold mask on
  Bretta hold mask on
music commu_bloom
- They dance once around the stage. He's a bit too late, and she's a bit too early, and so they meet exactly.
  Suzume face crying
  Calira face moved
  Bretta face moved
Suzume: I'm not crying! It's the mask! It's leaking!
  face crying
  Bretta face laugh
Bretta: Take it off, then! He's lost already! Now we've all won!
  face laugh
  pose cheer
  Suzume face surprised
- Twelve masks fly up into the lights. Ten of them come down again.
  Suzume hold mask off @24
  Calira hold mask off @24
  Bretta hold mask off @24
  Suzume pose cheer
  Calira pose glad
  Bretta pose enjoy

scene roof Bretta
music commu_night
- Later, on the roof. Down in the square two people are waiting for the tram. It's come twice already.
  Bretta face smile
Bretta: Listen, {P}.
  face smile
- You listen. There's the harbour, and the wires, and very far away somebody laughing. Bretta hasn't said anything for a whole minute.
  Bretta face relieved
  push
Bretta: See? It still works!
  face bright
  blush 1
  pose glad
result auto
