title Visiting Hours
synopsis Your jacket collapsed this morning. Jolie is doing what she can.

scene dressing Jolie
music commu_tense

- At eight minutes past nine, somewhere between the stairs and the coffee machine, the left sleeve of your jacket came off. Jolie saw it happen.
  Jolie face shocked
Jolie: Nobody move. You, lay it on the table. Flat. You, hold the lamp. {P}, don't look.
  face serious
  pose serious
P: It's only a jacket.
  Jolie face displeased
Jolie: "Only." That's how people talk to them, and then they wonder. How old is it?
  face displeased
  pose scold

choose
  Seven years. -> seven 10
  I got it for my first job. -> first 20 right
  Can't I just buy a new one? -> new 0 wrong

label new
- It gets so quiet that you can hear a button roll away under the cupboard.
  Jolie face reluctant
Jolie: It didn't hear that. I had my hand over its collar.
  face reluctant
jump out
label seven
Jolie: Seven years! And when did you last take anything out of the pockets?
  face anxious
jump out
label first
Jolie: Then it knows everything. ...I'll be careful with the lining.
  face moved

label out
Jolie: Scissors. Chalk. The thin thread. And {P} waits outside, please.
  face serious
  pose start

scene lobby Suzume Noemi
music commu_dusk
- You're sitting in the lobby in your shirt. Two others are already there. It's a mystery how they hear about these things.
  Suzume face serious
  Noemi face anxious
Suzume: It was always very brave, Commander. Remember the thing with the paint?
  face sad
Noemi: I've brought it something. For the neck.
  face shy
  pose shy
- Eleven o'clock. Twelve. Through the door you can hear the sewing machine. It stops. It goes on again.
  Suzume face anxious
  Noemi face troubled_smile

scene dressing Jolie
music commu_heart
- At ten to one she comes and gets you. She's got pins in her mouth, and shadows under her eyes. It's lying on the table, under a damp cloth.
  Jolie face normal
Jolie: It'll live. It'll never be young again. No more umbrellas under the arm, and for a week nothing but handkerchiefs.
  face relieved
  pose relax
P: Thank you, doctor.
Jolie: I had to open up the lining. I found a few things in there. Two tram tickets, a peppermint, and this.
  face serious
- It's a note, folded very small. It must have slipped through the hole. It's your own handwriting, from the evening of the very first show. "Tell them they were wonderful."
  Jolie face curious

choose
  Oh no. I forgot to tell you. -> forgot
  I was too nervous. -> nervous

label nervous
P: I'd learnt it by heart, with pauses. Then the curtain fell, and I said...
Jolie: "Mind the step." We all thought you hadn't liked it.
  face wink_right
jump sewn
label forgot
Jolie: You said "mind the step". Suzume cried about it. She didn't mind the step, either.
  face smile

label sewn
- She doesn't give the note back to you. She turns the jacket over. On the left, on the inside, there's a pocket that was never there before. It's the size of a folded note.
  Jolie face shy
  push
Jolie: I've sewn it in. It'll lie on the right spot now. And if you ever forget it again, it'll itch.
  face shy
  blush 1
P: You were wonderful.
  Jolie face surprised
- She turns away, and looks for a pin for rather a long time, although all of them are in her mouth.
  Jolie face moved
Jolie: ...Stand up straight. I'm not finished with the collar.
  face bold
  pose own
result auto
