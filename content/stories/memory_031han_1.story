title The Second After Zero
synopsis Hanae is counting down. She's only got to ten, so far.

scene harbour_dark Hanae
music commu_night

Hanae: Ten.
  face serious
- The whole town's on the quay. It's dark, on purpose. Out on the raft lie three hundred rockets, and beside you stands the one who made them.
  Hanae face normal
P: Are you nervous?
Hanae: Nine. You don't talk while you're counting down, {P}. It's a bit like praying, except that you know when it'll be over.
  face smile
  pose relax
- Somewhere a baby's crying, and an ice cream is falling onto a shoe. Hanae has got her eyes shut.
  Hanae eyes close
Hanae: Eight. That was strawberry.
  face smile
P: How do you know that?
Hanae: Pink goes "pff". Vanilla just says "plop".
  eyes open
  face bold
  pose own

choose
  What colour am I? -> colour 20 right
  What's the first rocket? -> first 10
  And if it doesn't go off? -> off 15

label colour
- She listens to you breathing in. It takes a whole second off the countdown.
  Hanae face curious
Hanae: Seven. Lamp-in-the-window yellow. With a bit of a rattle, you ought to see to that cough.
  face smile
jump six
label first
Hanae: Seven. White. Always white. It says "shh" to the others.
  face thinking
jump six
label off
Hanae: Seven. Then I've invited nine thousand people to look at some water.
  face serious

label six
Hanae: Six. Do you know which is the best moment of them all?
  face curious
  pose think
P: The big one at the end?
Hanae: Five. No. That's over as soon as it's there. It's a flower in a hurry.
  face bored
- The people have begun to count along. Quietly at first. Then you feel it in the planks.
  Hanae face smile
Hanae: Four. When I was little, I covered my ears. My mother said: "Hanae, you're missing it." But I wasn't missing it. I was hearing it on the inside.
  face shy
  pose shy
  push
- Three, says the town.
  Hanae face serious
Hanae: Hold my hand for a moment. That's not because of anything. It's so that there's one free for the button.
  face shy
  blush 1
- Two.
  Hanae eyes close
- One.
  Hanae face relieved

music off
shot all
- Zero.
  Hanae face relieved
  push
- Nothing. Not a sound. Nine thousand people have got their heads back and their mouths open, and not one of them is breathing. Nobody's thinking of tomorrow.
  Hanae eyes open
  Hanae face moved
shot all
Hanae: This one. This second here.
  face moved
  push

scene harbour_fire Hanae
music commu_bloom
- And then the sky goes off.
  Hanae face bright
  Hanae pose cheer
P: You pressed it late! On purpose!
- She can't hear you. She's got her eyes open as wide as they'll go, and all three hundred of them are in there, one after the other.
  Hanae face laugh
scene harbour Hanae
  Hanae sit relax
music commu_heart
- Later, when there's only smoke left, and people are carrying their children home, she's still sitting on the bollard.
  Hanae face smile
P: So which colour was the silence?
Hanae: ...Wait. I've got to go back for that.
  face surprised
- She shuts her eyes, and counts back to it, quite slowly, from ten.
  Hanae eyes close
Hanae: Yours. The one with the rattle.
  face smile
  eyes open
  blush 1
result auto
