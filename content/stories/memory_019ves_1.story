title Winter, to Be Opened Later
synopsis The ice on the pond is thirteen centimetres thick. Below twelve, nobody's allowed on it.

scene ice
music commu_bloom
  particles snow 0 2 -1.1

- On the first of March, Vesna is lying on her stomach on the pond, with a ruler.
cast Vesna
Vesna: Thirteen and a bit. The bit's on our side. Good morning, {P}! Have you got skates?
  come below
  face bright
P: I've got shoes.
Vesna: Even better! Then you can't brake!
  face laugh
  pose enjoy

choose
  Hold on to her. -> hold 15
  Hold on to a chair. -> chair 10
  Let go of everything. -> go 20 right

label hold
- She goes backwards and draws you along by both hands. It's like being a sledge that's in love with the horse.
  Vesna face smile
  Vesna blush 1
jump spin
label chair
- You've got a chair. The chair hasn't got you. It gets to the other side first.
  Vesna face laugh
jump spin
label go
- You let go. For four whole seconds you're a swan. After that you're something that a swan would look away from.
  Vesna face surprised
Vesna: Four seconds! I needed a whole winter for that!
  face moved

label spin
Vesna: Now watch my feet. No, watch the snow. It's nicer when you only see the snow.
  face smile
  pose own
- She begins to turn. The flakes around her forget where they were going, and turn as well. When she stops, they hang in the air for a moment, and have to ask each other the way.
  Vesna face relieved
P: Don't you ever get dizzy?
Vesna: Only when I stand still. Then everything else begins.
  face shy
  pose think

- She kneels down with the ruler again. It's gone very quiet. Somewhere below you, the pond clears its throat.
  Vesna face sad
  Vesna sit sad
Vesna: Twelve and a half. My grandmother called me Vesna. That's "spring". She meant well. But every year I come along, and the ice goes.
  face sad
  pose sad
  push
P: I don't think that's because of you.
Vesna: It doesn't know that!
  face troubled_smile
  pose pout

- So she does what she does every year. She thanks the pond, once in each corner. Then she fills a jam jar with snow, screws it shut, and writes something on the lid.
  Vesna face serious
  Vesna stand solo 1
  clear snow
Vesna: "Winter. To be opened later."
  face smile

scene studio Vesna
music commu_day
- The twenty-ninth of July. Thirty-four degrees. The piano's out of tune with heat, and Tovane has been lying on the tiles in the corridor since yesterday, like a carpet.
  Vesna face in_pain
  Vesna pose sad
- Then the door of Pellia's freezer bangs, three rooms away. And there's Vesna, with a jam jar, and with mittens on.
  Vesna face scheming
Vesna: {P}? It's later.
  face scheming
  pose greet
- It's just enough for one. She presses it together, very carefully, and turns it twice in her hands. You can see in her eyes how it's coming towards you.
  Vesna face bold

choose timed
  Duck! -> duck
  Stand quite still. -> still

label duck
- You duck. It goes over your head and hits the metronome. The metronome has never been so happy.
  Vesna face laugh
jump last
label still
- Smack. Right in the middle of the forehead. It runs down your nose, and into your collar, and it's the best thing that's happened all week.
  Vesna face laugh
  Vesna pose cheer glad

label last
music commu_heart
P: Was that the whole winter?
Vesna: All of it. It was a good one, wasn't it?
  face bright
  push
- She rinses the jar, and puts it on the window sill, with the lid beside it. You have to be prepared. It's only four months and two days.
  Vesna face smile
result auto
