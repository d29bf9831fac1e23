title The Frequency Nobody Uses
synopsis After the broadcast, somebody answers.
place Radio Lumeth, the roof
situation Half past midnight
others Old Voice

scene roof Rinko
  Rinko sit relax
music commu_night

- The broadcast is over. Rinko should be asleep. Instead she sits on the roof between two aerials and turns a knob by the width of a hair.
Rinko: There's a frequency up here that nobody uses. I check on it now and then. So that it doesn't feel left out.
  face curious
  pose think
- Kssshhhh. Kssh. And then, very far away, somebody clears his throat.
Old Voice: ...Is this thing on? I heard a girl fix a microphone tonight. On the air. With a hairpin.
Rinko: {P}. He heard that. That was the bit before we were on the air.
  face troubled_smile
  pose sad
Old Voice: I used to build transmitters. Nobody's asked me anything since. Well. Good night, then.

choose timed shares
  Ask him something. -> ask 20 right
  Play him a song. -> song 15
  Let him sleep, it's late. -> sleep 10 wrong

label ask
Rinko: Wait! Why does mine hum at eight hundred? I've tried everything!
Old Voice: ...Have you tried the coil, young lady? No? Then get a pencil. This will take a while.
  shake mw 8 12
jump dawn

label song
- She holds the microphone against the little speaker. It is a bad way to play a song. He asks for it twice more.
jump dawn

label sleep
- Kssshhh. The frequency is empty again. Rinko looks at it as if it had been her fault.
Rinko: ...I'm going to ask him tomorrow. About anything at all.
  face troubled_smile
  pose sad

label dawn
scene roof_day Rinko
  Rinko sit relax
- When it gets light, there are four pages of drawings on the roof, held down by a hairpin.
Rinko: He says he'll listen again on Thursday. So we've got to be good on Thursday, {P}. He'd hear it if we weren't.
  face bright
  pose enjoy
result auto
