title Two Hundred Metres from Land
synopsis Nagisa wanted to take you out for half an hour. That was this morning.

scene boat Nagisa
music commu_day

- Ten o'clock.
  Nagisa face bright
Nagisa: There's a light breeze from the southwest, {P}! We'll be back in half an hour!
  face bright
  pose greet
- Ten past ten. The light breeze from the southwest has gone home.
  Nagisa face surprised
- Eleven o'clock.
  Nagisa face smile
P: Can't we row?
Nagisa: I could! But then the wind would think we don't need it. It's very sensitive.
  face serious
  pose think
- Noon. On the pier somebody's waving. It's Pellia. She's holding up a sandwich. You can nearly read what's in it.
  Nagisa face troubled_smile

choose
  Whistle for the wind. -> whistle 10
  Blow into the sail. -> blow 15
  Take your shoes off. -> shoes 20 right

label whistle
Nagisa: Not on a boat! Then a storm comes!
  face shocked
P: That would be something.
  Nagisa face thinking
- She does think about it, for a moment.
  Nagisa pose think
jump one
label blow
- You blow. She blows, too. The boat moves by the width of a hand. It moves backwards.
  Nagisa face laugh
jump one
label shoes
Nagisa: That's the way! Now it can see we're in no hurry.
  face bright
  nod

label one
- One o'clock.
  Nagisa face relieved
Nagisa: My grandpa used to say: "Anybody can sail when it blows."
  face relieved
  pose relax
P: And what did he do when it didn't?
Nagisa: He said that.
  face smile
music commu_dusk
- Two o'clock. The boat turns round very slowly, like somebody who can't decide on which side to sleep. Now you've got the town on the left.
  Nagisa face normal
shot Nagisa
Nagisa: {P}? At auditions I always had to wait for ages. The others walked up and down, and were sick. And I just sat there, and they thought I didn't want it enough.
  face sad
  push
Nagisa: I did want it. I just can't make the wind come. I can only be there when it does.
  face troubled_smile
  pose shy
shot all

choose timed
  And then it came. -> came
  Were you ever late for it? -> late

label came
Nagisa: It did. It had a moustache, and it asked whether I could start on Monday.
  face laugh
jump three
label late
Nagisa: ...No. Not once!
  face surprised
  pose surprised

label three
music commu_heart
- Three o'clock. She's begun to sing, quite quietly, something without an end. On the pier they've stopped waving. They've sat down, and hung their legs over the edge. One, four, a dozen people.
  Nagisa face smile
  Nagisa eyes close
- Then a strand of hair blows across her face. She opens one eye. The sail says: "Flap."
  Nagisa eyes open
  Nagisa face surprised
P: Nagisa! The wind!
Nagisa: Shh. I know.
  face scheming
- She leaves the rope where it is. She sings on to the end of the verse. The wind waits. It sits down on the bow, so to speak, and hangs its legs over the edge.
  Nagisa face relieved
Nagisa: ...Now. It'll like us better this way.
  face smile
  push

scene harbour Nagisa
music commu_night
- You're back at nine in the evening. It was such a nice wind that you went round the lighthouse, too. Pellia has kept the sandwich for you.
  Nagisa face bright
Nagisa: Half an hour! As I said! You just mustn't count the rest!
  face bright
  pose own
result auto
